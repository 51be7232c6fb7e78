import { messageOf } from '@core/UserError'
import { NotificationActions } from './NotificationActions'

/** Shows an error in a notice. */
export function notifyError(error: unknown): void {
  NotificationActions.error(messageOf(error))
}
