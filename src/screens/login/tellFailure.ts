import { asError } from '@core/asError'
import { asMarkup } from '@core/i18n/asMarkup'
import { NotificationActions } from '@ui/NotificationActions'

/** The words of a service, or why there are none. */
export function tellFailure(error: unknown, autoDismiss?: number): void {
  const message = asMarkup(asError(error).message)
  NotificationActions.error({ message, ...(autoDismiss && { autoDismiss }) })
}
