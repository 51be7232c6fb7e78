import { useText } from '@core/i18n/useText'
import { openMessage } from '@ui/messages/openMessage'
import { useDelayedNavigation } from '@ui/useDelayedNavigation'
import { useState } from 'react'
import type { Params, ServiceCall } from './requests/direct'
import type { Endpoint } from './requests/Endpoint'
import { isDone } from './requests/judgeReply'
import { useServiceWrite } from './requests/useServiceWrite'

const ANSWER_MS = 3000

/** Sends an application and shows the answer for three seconds. After a success the page at `path` opens then. */
export function useApplication(endpoint: Endpoint<unknown>, path: string, call?: ServiceCall) {
  const text = useText()
  const { send, busy } = useServiceWrite(endpoint, call)
  const [isSent, setSent] = useState(false)
  const navigateLater = useDelayedNavigation()
  return {
    /** Also after a success, until the page opens. */
    busy: busy || isSent,
    async apply(params: Params): Promise<void> {
      const outcome = await send(params)
      // A success without a text needs none: the next screen shows the application.
      if (outcome.kind === 'ok')
        openMessage(outcome.msg || (isDone(outcome) ? '' : text('app.service_refused')), ANSWER_MS)
      if (!isDone(outcome)) return
      setSent(true)
      navigateLater(path, ANSWER_MS)
    },
  }
}
