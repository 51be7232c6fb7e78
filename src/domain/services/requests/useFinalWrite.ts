import { useDelayedNavigation } from '@ui/useDelayedNavigation'
import { useState } from 'react'
import type { Endpoint } from './Endpoint'
import { type ServiceWrite, useServiceWrite, type WriteOptions } from './useServiceWrite'

interface FinalWriteOptions extends WriteOptions {
  /** Address of the page that opens after a success, unless the user has left by then. */
  readonly next: string
  /** How long the answer shows before. */
  readonly answerMs?: number
}

/** The write that ends a form. Busy until the next page opens. */
export function useFinalWrite<Data>(
  endpoint: Endpoint<Data>,
  { next, answerMs = 0, ...options }: FinalWriteOptions,
): ServiceWrite<Data> {
  const write = useServiceWrite(endpoint, options)
  const [isDone, setDone] = useState(false)
  const navigateLater = useDelayedNavigation()
  return {
    busy: write.busy || isDone,
    async send(params, beforeSending) {
      const outcome = await write.send(params, beforeSending)
      if (outcome.kind !== 'done') return outcome
      setDone(true)
      navigateLater(next, answerMs)
      return outcome
    },
  }
}
