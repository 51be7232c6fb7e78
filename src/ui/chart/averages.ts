/** One value for each bar; undefined for the first bars, before which there are too few others. */
export type Values = readonly (number | undefined)[]

function mean(values: readonly number[]): number {
  return values.reduce((sum, value) => sum + value, 0) / values.length
}

/** Maps each value together with those before it, `count` in all. */
function mapWindows<T>(values: readonly number[], count: number, map: (window: readonly number[]) => T) {
  return values.map((_, index) => (index + 1 < count ? undefined : map(values.slice(index + 1 - count, index + 1))))
}

export function movingAverage(values: readonly number[], count: number): Values {
  return mapWindows(values, count, mean)
}

/** Returns the exponential average, which starts with the mean of the first `count` values. */
export function exponentialAverage(values: readonly number[], count: number): Values {
  let average: number | undefined
  return values.map((value, index) => {
    if (index + 1 < count) return undefined
    average = average === undefined ? mean(values.slice(0, count)) : average + ((value - average) * 2) / (count + 1)
    return average
  })
}

/** Returns the moving average, and the lines two sample standard deviations above and below it. */
export function bollingerBand(values: readonly number[], count: number) {
  const middle = movingAverage(values, count)
  const deviation = mapWindows(values, count, window => {
    const centre = mean(window)
    return Math.sqrt(window.reduce((sum, value) => sum + (value - centre) ** 2, 0) / (count - 1))
  })
  const shift = (factor: number) =>
    middle.map((value, index) => (value !== undefined ? value + factor * (deviation[index] ?? 0) : undefined))
  return { top: shift(2), middle, bottom: shift(-2) }
}

export function macd(values: readonly number[]) {
  const line = subtract(exponentialAverage(values, 12), exponentialAverage(values, 26))
  const known = line.filter(value => value !== undefined)
  const missing = line.length - known.length
  const signal = [...line.slice(0, missing).map(() => undefined), ...exponentialAverage(known, 9)]
  return { macd: line, signal, divergence: subtract(line, signal) }
}

function subtract(values: Values, others: Values): Values {
  return values.map((value, index) => {
    const other = others[index]
    return value === undefined || other === undefined ? undefined : value - other
  })
}
