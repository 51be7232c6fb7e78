import { serviceUtcOffset } from '@core/config'

/** Returns a time that the services have written, "2026-03-02 09:15:40", in ms since 1970. Undefined if it cannot be read. */
export function serviceTime(text: string): number | undefined {
  const ms = Date.parse(text.trim().replace(' ', 'T') + serviceUtcOffset)
  return Number.isNaN(ms) ? undefined : ms
}
