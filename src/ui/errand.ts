import { asError } from '@core/asError'
export interface ErrandState {
  busy: boolean
  /** Of the last run. */
  error: Error | undefined
}

export const idle: ErrandState = { busy: false, error: undefined }

/** Starts an errand unless one is running, and reports how it stands. */
export function oneErrandAtATime(report: (state: ErrandState) => void) {
  let busy = false
  return async (errand: () => Promise<unknown>): Promise<void> => {
    if (busy) return
    busy = true
    report({ busy, error: undefined })
    let error: Error | undefined
    try {
      await errand()
    } catch (thrown) {
      error = asError(thrown)
    }
    busy = false
    report({ busy, error })
  }
}
