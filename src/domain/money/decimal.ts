import type { ChainAmount } from '@chainlib/chain/ChainNode'
import Big from 'big.js'

export function powerOfTen(exponent: number): bigint {
  return 10n ** BigInt(exponent)
}

/** Returns the decimals with which a quotient keeps so many significant digits: at least eight. */
export function quotientDecimals(dividend: bigint, divisor: bigint, digits: number): number {
  return Math.max(8, String(divisor).length - String(dividend).length + digits)
}

/** Returns the shortest decimal text of a number, never in exponent form. */
export function decimalText(value: number): string {
  return new Big(value).toFixed()
}

/**
 * Returns the integer that the chain stores: "8.2" of an asset with precision 5 is 820000n.
 * Cuts digits beyond the precision: a payment must never exceed what was typed.
 * Returns undefined for anything but a plain positive decimal.
 */
export function toChainAmount(text: string, precision: number): bigint | undefined {
  const [, whole, fraction = ''] = /^(\d+)(?:\.(\d*))?$/.exec(text) ?? []
  if (whole === undefined) return undefined
  return BigInt(whole + fraction.slice(0, precision).padEnd(precision, '0'))
}

/** The inverse of `toChainAmount`: 820000n with precision 5 is "8.2". */
export function fromChainAmount(amount: ChainAmount, precision: number): string {
  const units = BigInt(amount)
  const digits = (units < 0n ? -units : units).toString().padStart(precision + 1, '0')
  const point = digits.length - precision
  const fraction = digits.slice(point).replace(/0+$/, '')
  return `${units < 0n ? '-' : ''}${digits.slice(0, point)}${fraction && `.${fraction}`}`
}

/** Cuts surplus decimals, without rounding. */
export function cutDecimals(value: number | string, places: number): string {
  const text = typeof value === 'number' ? decimalText(value) : value
  const point = text.indexOf('.')
  return point < 0 ? text : text.slice(0, places > 0 ? point + 1 + places : point)
}
