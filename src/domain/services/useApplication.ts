import { openMessage } from '@ui/messages/openMessage'
import { useDelayedNavigation } from '@ui/useDelayedNavigation'
import { useState } from 'react'
import type { Params, ServiceCall } from './requests/direct'
import type { Endpoint } from './requests/Endpoint'
import { useServiceWrite } from './requests/useServiceWrite'

const ANSWER_MS = 3000

/** Sends an application and shows the answer for three seconds. After a success the page at `path` opens then. */
export function useApplication(endpoint: Endpoint<unknown>, path: string, call?: ServiceCall) {
  const { send, busy } = useServiceWrite(endpoint, call && { call })
  const [isSent, setSent] = useState(false)
  const navigateLater = useDelayedNavigation()
  return {
    /** Also after a success, until the page opens. */
    busy: busy || isSent,
    async apply(params: Params): Promise<void> {
      const outcome = await send(params)
      if (outcome.kind !== 'done') return
      // A success without a text needs none: the next screen shows the application.
      openMessage(outcome.msg, ANSWER_MS)
      setSent(true)
      navigateLater(path, ANSWER_MS)
    },
  }
}
