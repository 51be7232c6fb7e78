import { asError } from '@core/asError'
export interface TaskState {
  busy: boolean
  /** Of the last run. */
  error: Error | undefined
}

export const idle: TaskState = { busy: false, error: undefined }

/** Starts a task unless one is running, and reports how it stands. */
export function oneTaskAtATime(report: (state: TaskState) => void) {
  let busy = false
  return async (task: () => Promise<unknown>): Promise<void> => {
    if (busy) return
    busy = true
    report({ busy, error: undefined })
    let error: Error | undefined
    try {
      await task()
    } catch (thrown) {
      error = asError(thrown)
    }
    busy = false
    report({ busy, error })
  }
}
