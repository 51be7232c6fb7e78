/** Widths that a bar with its gap can take, in pixels. */
export const barSpaceLimit = { min: 0.2, max: 50 }
/** Default width: easy to read, and narrow enough for a month of daily bars. */
const DEFAULT = 5

/**
 * Returns the width of a bar with its gap at which the chart shows the last `zoom` seconds, or all bars.
 * `times`: when the bars begin. `width`: of the chart, in pixels.
 */
export function barSpace(times: readonly number[], width: number, zoom?: number | 'all'): number {
  if (zoom === undefined) return DEFAULT
  const start = zoom === 'all' ? 0 : Date.now() - zoom * 1000
  const count = times.filter(time => time > start).length
  return Math.min(barSpaceLimit.max, Math.max(barSpaceLimit.min, width / Math.max(1, count)))
}
