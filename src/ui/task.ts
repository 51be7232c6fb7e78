import { messageOf } from '@core/UserError'

export interface TaskState {
  readonly busy: boolean
  /** Why the last run failed, as a text for the user. */
  readonly error: string | undefined
}

export const idle: TaskState = { busy: false, error: undefined }

/** Returns a function that runs a task unless one is running, and reports its state. */
export function oneTaskAtATime(report: (state: TaskState) => void) {
  let busy = false
  return async (task: () => Promise<unknown>): Promise<void> => {
    if (busy) return
    busy = true
    report({ busy, error: undefined })
    let error: string | undefined
    try {
      await task()
    } catch (thrown) {
      error = messageOf(thrown)
    }
    busy = false
    report({ busy, error })
  }
}
