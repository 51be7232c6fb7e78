import { serviceUtcOffset } from '@core/config'
import { dateText } from '@core/i18n/format'

/** Returns a time that the services have written, "2026-03-02 09:15:40", in ms since 1970. Undefined if it cannot be read. */
export function serviceTime(text: string): number | undefined {
  const ms = Date.parse(text.trim().replace(' ', 'T') + serviceUtcOffset)
  return Number.isNaN(ms) ? undefined : ms
}

/** Returns the day in a text that begins with one, "2026-03-02 09:15:40", for the user. It is the same in every time zone. */
export function serviceDay(text: string): string {
  const [, year, month, day] = /^(\d{4})-(\d\d?)-(\d\d?)/.exec(text) ?? []
  return year ? dateText(new Date(Number(year), Number(month) - 1, Number(day)), 'day') : text
}
