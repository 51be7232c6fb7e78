import { taskQueue } from '@core/taskQueue'

/** Runs a task after the previous one: wallets are opened, switched, created and deleted one at a time. */
export const enqueue = taskQueue()
