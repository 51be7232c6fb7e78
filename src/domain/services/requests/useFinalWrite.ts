import { useDelayedNavigation } from '@ui/useDelayedNavigation'
import { useState } from 'react'
import type { Endpoint } from './Endpoint'
import { type ServiceWrite, useServiceWrite, type WriteOptions } from './useServiceWrite'

interface FinalWriteOptions extends WriteOptions {
  /** Address of the page that opens after a success, unless the user has left by then. */
  readonly next: string
  /** Time that the answer shows before the page opens. */
  readonly answerMs?: number
  /** The next page takes the place of the form in the history. */
  readonly replace?: boolean
}

/** The write that ends a form. Busy until the next page opens. */
export function useFinalWrite<Data>(
  endpoint: Endpoint<Data>,
  { next, answerMs = 0, replace = false, ...options }: FinalWriteOptions,
): ServiceWrite<Data> {
  const write = useServiceWrite(endpoint, options)
  const [isDone, setDone] = useState(false)
  const navigateLater = useDelayedNavigation()
  return {
    busy: write.busy || isDone,
    async send(params, options) {
      const outcome = await write.send(params, options)
      if (outcome.kind !== 'done') return outcome
      setDone(true)
      navigateLater(next, answerMs, { replace })
      return outcome
    },
  }
}
