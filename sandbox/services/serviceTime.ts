/** What the services' clocks are ahead of UTC, in milliseconds. */
export const utcOffset = 8 * 3_600_000

/** A time as the services write it, in UTC+8: "2026-03-16 18:00:00". */
export function serviceTime(ms: number): string {
  return new Date(ms + utcOffset).toISOString().slice(0, 19).replace('T', ' ')
}
