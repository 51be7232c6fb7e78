import { apiConfig } from '@core/config'
import { refreshReads } from '@core/freshReads'
import { UserError } from '@core/UserError'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { FetchUtil } from '@domain/services/requests/FetchUtil'
import { useFinalWrite } from '@domain/services/requests/useFinalWrite'
import { useBtsAccountInfo } from '@domain/services/useBtsAccountInfo'
import { codeError } from '@domain/services/verification/codeError'
import { useCodeStep } from '@domain/services/verification/useCodeStep'
import { NotificationActions } from '@ui/messages/NotificationActions'
import * as v from 'valibot'
import { text } from './text'

export interface BindingService {
  /** Field of the account's record that holds the contact. */
  readonly field: 'userMobile' | 'emailAddress'
  /** Purpose of the code that is sent to a bound contact. */
  readonly scene: '05' | '06'
  /** Returns a text for the user. */
  readonly endpoint: Endpoint<string>
  /** Parameter of the request that holds the contact. */
  readonly parameter: 'mobile' | 'email'
  /** Further parameters of the request. */
  readonly fixed?: { readonly token: 'token' }
}

const newContactCode: Endpoint<unknown> = { path: apiConfig.GET_VALID_CODE, data: v.unknown() }
/** How long the answer shows before the next page opens. */
const ANSWER_MS = 3000

/** Binds `receiver` to the account. A contact that is bound already is replaced only after a code to a bound contact. */
export function useBinding(account: string, service: BindingService, receiver: string) {
  const record = useBtsAccountInfo()
  const { codeStep, verify } = useCodeStep()
  const { send, busy } = useFinalWrite(service.endpoint, {
    call: FetchUtil.get,
    next: '/account/certification',
    answerMs: ANSWER_MS,
  })
  const btsAccount = account

  return {
    record,
    /** Set while the user has to enter a code that was sent to a bound contact. */
    codeStep,
    busy,
    /** Returns whether a code to `receiver` is on its way. */
    async askCode(): Promise<boolean> {
      if (record.data?.[service.field] && !(await verify({ scene: service.scene }))) return false
      const outcome = await FetchUtil.get(newContactCode, { btsAccount, receiver })
      if (outcome.kind === 'done') return true
      if (outcome.kind === 'cancelled') return false
      throw new UserError(codeError(outcome, text('webapp.account.certification.validCodeError')))
    },
    async bind(validCode: string): Promise<void> {
      const outcome = await send({ btsAccount, [service.parameter]: receiver, ...service.fixed, validCode })
      // The contact can be bound all the same: browsers repeat a request whose connection dies, and its code is used up by then.
      if (outcome.kind === 'refused' || outcome.kind === 'declined') void refreshReads()
      if (outcome.kind !== 'done') return
      const message = outcome.data || outcome.msg || text('webapp.certification.validSuccess')
      // Ends when the next page opens.
      NotificationActions.success({ message, autoDismiss: ANSWER_MS / 1000 })
    },
  }
}
