import { useState } from 'react'
import { idle, oneTaskAtATime } from './task'

/**
 * For every button that sends, saves or switches something. While the task runs, further calls do nothing; afterwards the
 * button is free, whatever the outcome. An error shows beside the button where there is a place for it, else in a notice.
 */
export function useTask<Args extends unknown[]>(task: (...args: Args) => Promise<unknown>) {
  const [{ busy, error }, setState] = useState(idle)
  const [start] = useState(() => oneTaskAtATime(setState))
  return {
    run: (...args: Args): void => void start(() => task(...args)),
    busy,
    /** Of the last run, until the next one or `clear`. */
    error,
    clear: () => setState(state => ({ ...state, error: undefined })),
  }
}
