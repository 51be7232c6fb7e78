import { asError } from '@core/asError'
import { asMarkup } from '@core/i18n/asMarkup'
import { NotificationActions } from './NotificationActions'

/** A notice with what an error says, as it stands: the words may come from a service. */
export function notifyError(error: unknown, autoDismiss?: number): void {
  const message = asMarkup(asError(error).message)
  NotificationActions.error({ message, ...(autoDismiss && { autoDismiss }) })
}
