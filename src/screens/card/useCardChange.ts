import type { Endpoint } from '@domain/services/requests/Endpoint'
import { FetchUtil } from '@domain/services/requests/FetchUtil'
import { useServiceWrite } from '@domain/services/requests/useServiceWrite'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { useDelayedNavigation } from '@ui/useDelayedNavigation'
import { useState } from 'react'

interface SecurityParams {
  readonly answer: string
  readonly questionId: string
  readonly pwd: string
  readonly cardNumber?: string
}

/** Sends the answer and the PIN, and leads back to the card. The endpoint returns a text for the user. */
export function useCardChange(endpoint: Endpoint<string>) {
  const { send, busy } = useServiceWrite(endpoint, { call: FetchUtil.get })
  const [isChanged, setChanged] = useState(false)
  const navigateLater = useDelayedNavigation()
  return {
    busy: busy || isChanged,
    async change(params: SecurityParams): Promise<void> {
      const outcome = await send({ ...params })
      if (outcome.kind !== 'done') return
      setChanged(true)
      const message = outcome.data || outcome.msg
      if (message) NotificationActions.success(message)
      navigateLater('/account/creditCard', 0)
    },
  }
}
