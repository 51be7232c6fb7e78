import { apiConfig } from '@core/config'
import { UserError } from '@core/UserError'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { FetchUtil } from '@domain/services/requests/FetchUtil'
import { throughLogin } from '@domain/services/requests/throughLogin'
import { useFinalWrite } from '@domain/services/requests/useFinalWrite'
import { useBtsAccountInfo } from '@domain/services/useBtsAccountInfo'
import { codeError } from '@domain/services/verification/codeError'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { useState } from 'react'
import * as v from 'valibot'
import { text } from './text'

export interface BindingService {
  /** Of the contact in the account's record. */
  readonly field: 'userMobile' | 'emailAddress'
  /** What the code to a bound contact is asked for. */
  readonly scene: '05' | '06'
  /** Returns a text for the user. */
  readonly endpoint: Endpoint<string>
  /** Of the contact in the request. */
  readonly parameter: 'mobile' | 'email'
  /** What the request needs besides. */
  readonly fixed?: { readonly token: 'token' }
}

const newContactCode: Endpoint<unknown> = { path: apiConfig.GET_VALID_CODE, data: v.unknown() }
const sendCode = throughLogin(FetchUtil.get)
/** How long the answer shows before the certification centre does. */
const ANSWER_MS = 3000

/** Binds `receiver` to the account. A contact that is bound already is replaced only after a code to a bound contact. */
export function useBinding(account: string, service: BindingService, receiver: string) {
  const record = useBtsAccountInfo()
  const [endProof, setEndProof] = useState<(hasProved: boolean) => void>()
  const { send, busy } = useFinalWrite(service.endpoint, {
    call: FetchUtil.get,
    next: '/account/certification',
    answerMs: ANSWER_MS,
  })
  const btsAccount = account

  const prove = () =>
    new Promise<boolean>(resolve =>
      setEndProof(() => (hasProved: boolean) => {
        setEndProof(undefined)
        resolve(hasProved)
      }),
    )
  return {
    record,
    /** Set while the user has to enter a code to a bound contact. To be called with whether they have. */
    endProof,
    busy,
    /** Returns whether a code to `receiver` is on its way. */
    async askCode(): Promise<boolean> {
      if (record.data?.[service.field] && !(await prove())) return false
      const outcome = await sendCode(newContactCode, { btsAccount, receiver })
      if (outcome.kind === 'done') return true
      throw new UserError(codeError(outcome, text('webapp.account.certification.validCodeError')))
    },
    async bind(validCode: string): Promise<void> {
      const outcome = await send({ btsAccount, [service.parameter]: receiver, ...service.fixed, validCode })
      if (outcome.kind !== 'done') return
      NotificationActions.success(outcome.data || outcome.msg || text('webapp.certification.validSuccess'))
    },
  }
}
