import Big from 'big.js'

/**
 * Returns a number of the services as text. Changes only exponents: 1e-7 is "0.0000001", "12.50" stays as it is. null, which
 * stands for a number that could not be read, is "--".
 */
export function plainNumber(value: string | number | null): string {
  if (value === null) return '--'
  const isExponential = typeof value === 'number' || /^-?\d+(\.\d+)?e[-+]?\d+$/i.test(value)
  return isExponential ? new Big(value).toFixed() : value
}

/** Returns the exact sum of two amounts; null if one of them could not be read. */
export function plainSum(a: number | null, b: number | null): string | null {
  return a === null || b === null ? null : new Big(a).plus(b).toFixed()
}
