import { messageOf } from '@core/UserError'
import { NotificationActions } from './NotificationActions'

/** Shows an error in a notice. */
export function notifyError(error: unknown, autoDismiss?: number): void {
  NotificationActions.error({ message: messageOf(error), ...(autoDismiss && { autoDismiss }) })
}
