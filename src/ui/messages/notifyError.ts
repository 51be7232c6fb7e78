import { asMarkup } from '@core/i18n/asMarkup'
import { messageOf } from '@core/UserError'
import { NotificationActions } from './NotificationActions'

/** Shows an error in a notice. */
export function notifyError(error: unknown, autoDismiss?: number): void {
  NotificationActions.error({ message: asMarkup(messageOf(error)), ...(autoDismiss && { autoDismiss }) })
}
