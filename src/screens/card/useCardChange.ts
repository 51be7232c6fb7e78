import type { Endpoint } from '@domain/services/requests/Endpoint'
import { FetchUtil } from '@domain/services/requests/FetchUtil'
import { useFinalWrite } from '@domain/services/requests/useFinalWrite'
import { NotificationActions } from '@ui/messages/NotificationActions'

interface SecurityParams {
  readonly answer: string
  readonly questionId: string
  readonly pwd: string
  readonly cardNumber?: string
}

/** Sends the answer and the PIN, and leads back to the card. The endpoint returns a text for the user. */
export function useCardChange(endpoint: Endpoint<string>) {
  const { send, busy } = useFinalWrite(endpoint, { call: FetchUtil.get, next: '/account/creditCard' })
  return {
    busy,
    async change(params: SecurityParams): Promise<void> {
      const outcome = await send({ ...params })
      if (outcome.kind !== 'done') return
      const message = outcome.data || outcome.msg
      // Short, because it covers the tabs of the next page.
      if (message) NotificationActions.success({ message, autoDismiss: 3 })
    },
  }
}
