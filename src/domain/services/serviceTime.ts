import { serviceUtcOffset } from '@core/config'
import { dateText, localTime } from '@core/i18n/format'
import { textual } from '@core/schema'
import * as v from 'valibot'

/** Returns a time that the services have written, "2026-03-02 09:15:40", in ms since 1970. Undefined if it cannot be read. */
export function serviceTime(text: string): number | undefined {
  const ms = Date.parse(text.trim().replace(' ', 'T') + serviceUtcOffset)
  return Number.isNaN(ms) ? undefined : ms
}

/** Returns such a time in the phone's time zone. Other texts, such as a day alone, stay as they are. */
export function phoneTime(text: string): string {
  const ms = /^\d{4}-\d\d-\d\d \d\d:\d\d(:\d\d)?$/.test(text) ? serviceTime(text) : undefined
  if (ms === undefined) return text
  return new Date(localTime(ms)).toISOString().replace('T', ' ').slice(0, text.length)
}

/** Schema of a time that the user only reads: `phoneTime`, '' without one. */
export const shownTime = v.pipe(v.nullish(textual, ''), v.transform(phoneTime))

/** Returns the day in a text that begins with one, "2026-03-02 09:15:40", for the user. It is the same in every time zone. */
export function serviceDay(text: string): string {
  const [, year, month, day] = /^(\d{4})-(\d\d?)-(\d\d?)/.exec(text) ?? []
  return year ? dateText(new Date(Number(year), Number(month) - 1, Number(day)), 'day') : text
}
