import { useEffect, useRef } from 'react'
import { useNavigation } from 'react-router'

/**
 * Returns the state of the page, for code that goes on after an `await`. `aborted` is true once the page is unmounted, and already while
 * the next one loads. Unlike that of an `AbortSignal` it is false again if the user comes back before that has loaded.
 */
export function usePageSignal(): Pick<AbortSignal, 'aborted'> {
  const isLeaving = useNavigation().state !== 'idle'
  const { current: signal } = useRef({ aborted: false })
  useEffect(() => {
    signal.aborted = isLeaving
    return () => {
      signal.aborted = true
    }
  }, [signal, isLeaving])
  return signal
}
