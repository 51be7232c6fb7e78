import { apiConfig } from '@core/config'
import { textual } from '@core/schema'
import { AccountStore } from '@domain/user/AccountStore'
import * as v from 'valibot'
import type { ReadCall } from '../requests/direct'
import type { Endpoint } from '../requests/Endpoint'
import { FetchUtil } from '../requests/FetchUtil'
import type { ServiceOutcome } from '../requests/judgeReply'
import { SecurityFetchUtils } from '../requests/SecurityFetchUtils'
import { loginCheck } from '../session/login'
import type { LoginRequests } from '../session/loginRequests'

/** What a code is for, in the services' numbers. */
export type CertificationScene =
  /** change of the account's password */
  | '02'
  /** withdrawal to a new address */
  | '03'
  /** change of the e-mail address */
  | '05'
  /** change of the mobile number */
  | '06'
  /** new PIN of the debit card */
  | '07'
  /** login */
  | '17'

/** A contact that can receive codes. */
export interface Contact {
  readonly receiverType: 'mobile' | 'email'
  readonly receiver: string
}

interface CodeRequests {
  /** The account whose contacts get the code. */
  readonly btsAccount: string | undefined
  /** Default: for the current user. */
  readonly readContacts?: ReadCall
  send(contact: Contact): Promise<ServiceOutcome<unknown>>
  /** Returns the reply to a code: a pass for the login, or the withdrawal's memo. */
  verify(contact: Contact, validCode: string): Promise<ServiceOutcome<string | undefined>>
}

const endpoints = {
  send: { path: apiConfig.GET_VALID_CODE, data: v.unknown() },
  sendSecurely: { path: '/api/getAccountValidateCode', data: v.unknown() },
  verify: { path: '/api/isValidCode', data: v.fallback(v.undefined(), undefined) },
  verifySecurely: { path: '/api/verifyInfo', data: textual },
} satisfies Record<string, Endpoint<unknown>>

/** A scene with its parameters. `withdrawAddress` returns the withdrawal's memo. */
export type CodePurpose =
  | { readonly scene: Exclude<CertificationScene, '03' | '17'> }
  | { readonly scene: '03'; readonly withdrawAddress: () => string }
  | { readonly scene: '17'; readonly login: LoginRequests }

export function codeRequests(purpose: CodePurpose): CodeRequests {
  const { scene } = purpose
  if (purpose.scene === '17') {
    const { account, get, postSecurely } = purpose.login
    const btsAccount = account.name
    const post: ReadCall = async (endpoint, params) => {
      const outcome = await postSecurely(endpoint, params)
      if (outcome.kind !== 'session') return outcome
      // The check that began the login has expired, or ended with a login on another device.
      await postSecurely(loginCheck, { btsAccount })
      return postSecurely(endpoint, params)
    }
    return {
      btsAccount,
      readContacts: get,
      send: ({ receiver }) => post(endpoints.sendSecurely, { btsAccount, receiver, scene }),
      verify: ({ receiverType }, validCode) =>
        post(endpoints.verifySecurely, { receiverType, scene, validCode, btsAccount }),
    }
  }
  const { get } = FetchUtil
  return {
    btsAccount: AccountStore.getState().currentAccount,
    // The service's spelling.
    send: ({ receiver }) => get(endpoints.send, { receiver, scence: scene }),
    verify: ({ receiver, receiverType }, validCode) =>
      purpose.scene === '03'
        ? SecurityFetchUtils.post(endpoints.verifySecurely, {
            memo: purpose.withdrawAddress(),
            receiverType,
            scene,
            validCode,
          })
        : get(endpoints.verify, { receiver, validCode, scene }),
  }
}
