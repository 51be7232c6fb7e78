import { isPageServed } from '@core/http'
import { text } from '@core/i18n/text'
import { NotificationActions } from './NotificationActions'

/** Loads the page again, unless its server fails: an error page would take the app's place, and web views have no way back. */
export async function reloadPage(): Promise<void> {
  if (await isPageServed()) location.reload()
  else NotificationActions.error(text('app.service_unreachable'))
}
