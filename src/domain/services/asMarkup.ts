import { markup } from '@core/i18n/text'

/** For notices, which may hold markup: what others wrote shows as it stands. */
export function asMarkup(message: string): string {
  return markup('app.service_message', { message })
}
