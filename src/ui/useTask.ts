import { UserError } from '@core/UserError'
import { useEffect, useRef, useState } from 'react'
import { notifyError } from './messages/notifyError'
import { idle, oneTaskAtATime } from './task'

/**
 * Runs the task of a button that sends, saves or switches something. While it runs, further calls do nothing. The
 * component shows `error`; if it has been unmounted, a notice does.
 */
export function useTask<Args extends unknown[]>(task: (...args: Args) => Promise<unknown>) {
  const [{ busy, error }, setState] = useState(idle)
  const isMounted = useRef(false)
  useEffect(() => {
    isMounted.current = true
    return () => {
      isMounted.current = false
    }
  }, [])
  const [start] = useState(() =>
    oneTaskAtATime(state => {
      setState(state)
      if (state.error && !isMounted.current) notifyError(new UserError(state.error))
    }),
  )
  return {
    run: (...args: Args): void => void start(() => task(...args)),
    busy,
    /** Error of the last run, until the next run or `clear`. */
    error,
    clear: () => setState(state => ({ ...state, error: undefined })),
  }
}
