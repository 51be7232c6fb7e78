import Big from 'big.js'

/** Returns a number of the services as text. Changes only exponents: 1e-7 is "0.0000001", "12.50" stays as it is. */
export function plainNumber(value: string | number): string {
  const isExponential = typeof value === 'number' || /^-?\d+(\.\d+)?e[-+]?\d+$/i.test(value)
  return isExponential ? new Big(value).toFixed() : value
}
