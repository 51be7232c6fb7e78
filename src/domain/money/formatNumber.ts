import type { ChainAmount } from '@chainlib/chain/ChainNode'
import { parseObjectId } from '@chainlib/serializer/parseObjectId'
import { numberText } from '@core/i18n/format'
import { fromChainAmount } from './decimal'

/** Returns "1,234.50", or "" for a value that is not a finite number. */
export function format_number(
  value: number | string | null | undefined,
  decimals: number,
  trailingZeros = true,
): string {
  if (value === null || value === undefined || value === '' || !Number.isFinite(Number(value))) return ''
  // As text, so that the formatter rounds the decimal number and not its binary approximation.
  return numberText(String(value), trailingZeros ? decimals : 0, decimals)
}

/** Returns "1,234.5": without zeros at the end. Else like `format_number`. */
export function trimmedNumber(value: number | string | null | undefined, decimals: number): string {
  return format_number(value, decimals, false)
}

/** Returns an amount in smallest units as text in whole units, without a symbol and without zeros at the end. */
export function trimmedAmount(amount: ChainAmount, { precision }: { readonly precision: number }): string {
  return trimmedNumber(fromChainAmount(amount, precision), precision)
}

/** Returns an amount in smallest units as text in whole units, with the asset's symbol unless `noSymbol` is set. */
export function format_asset(
  amount: ChainAmount,
  asset: { readonly precision: number; readonly symbol: string },
  noSymbol = false,
  trailingZeros = true,
): string {
  const text = format_number(fromChainAmount(amount, asset.precision), asset.precision, trailingZeros)
  return noSymbol ? text : `${text} ${asset.symbol}`
}

/** Significant digits that every price shows. */
const PRICE_DIGITS = 3

/** Returns the usual decimals of a price, or more if it would show fewer than three significant digits, or read as 0. */
export function visibleDecimals(price: number, usual: number): number {
  const zeros = -1 - Number(price.toExponential().split('e')[1])
  return Math.max(usual, zeros + PRICE_DIGITS)
}

interface PricedAsset {
  readonly id: string
  readonly symbol: string
  readonly precision: number
}

/** Returns a price with its pair of symbols: whole units of the asset with the higher number for one of the other. */
export function format_price(
  quoteAmount: ChainAmount,
  quote: PricedAsset,
  baseAmount: ChainAmount,
  base: PricedAsset,
  noSymbol = false,
  inverted = false,
  trailingZeros = true,
): string {
  const order = sortID(quote.id, base.id, inverted)
  const [over, under] = order > 0 ? [quote, base] : [base, quote]
  const [overAmount, underAmount] = order > 0 ? [quoteAmount, baseAmount] : [baseAmount, quoteAmount]
  const price = Number(overAmount) / 10 ** over.precision / (Number(underAmount) / 10 ** under.precision)
  const text = format_number(price, visibleDecimals(price, Math.max(5, over.precision)), trailingZeros)
  return noSymbol ? text : `${text}${over.symbol}/${under.symbol}`
}

/** Returns the volume of a day: "9,999.000", "10.00k", "1.00M". */
export function format_volume(amount: number): string {
  return volumeText(amount, 10_000, 1_000_000)
}

/** Like `format_volume`, but shortened from 1,000 on, for narrow columns. */
export function format_volume_s(amount: number): string {
  return volumeText(amount, 1_000, 100_000)
}

function volumeText(amount: number, thousands: number, millions: number): string {
  if (amount < thousands) return format_number(amount, 3)
  if (amount < millions) return `${(Math.round(amount / 10) / 100).toFixed(2)}k`
  return `${(Math.round(amount / 10_000) / 100).toFixed(2)}M`
}

/** Compares ids by their number, for `sort`. `inverse` puts the highest first. */
export function sortID(a: string, b: string, inverse = false): number {
  const difference = (parseObjectId(a)?.instance ?? 0) - (parseObjectId(b)?.instance ?? 0)
  return inverse ? -difference : difference
}

/** Compares texts, for `sort`: from high to low, unless `inverse` is set. */
export function sortText(a: string, b: string, inverse = false): number {
  const order = a > b ? -1 : Number(a < b)
  return inverse ? -order : order
}

/** Compares texts, for `sort`: from low to high. */
export function sortTextAscending(a: string, b: string): number {
  return sortText(a, b, true)
}
