import { CHAIN_ASSET_ID } from '@core/config'
import { format_number, visibleDecimals } from './formatNumber'

/** Which rules set the decimals of a price: those of the exchange page, or those of all others. */
export type PriceRules = 'general' | 'exchange'

interface PricedAsset {
  readonly id: string
  readonly precision: number
}

const mostDecimals = 8
/** Assets that are pegged to a national currency. */
const currencies = ['1.3.113', '1.3.121']

function priceDecimals(base: PricedAsset, quote: PricedAsset, rules: PriceRules): number {
  if (quote.id === CHAIN_ASSET_ID) return quote.precision
  if (base.id === CHAIN_ASSET_ID) return Math.min(mostDecimals, quote.precision + 2)
  if (rules === 'exchange' && currencies.includes(quote.id)) return 5
  return Math.min(mostDecimals, Math.max(quote.precision + base.precision, rules === 'exchange' ? 2 : 0))
}

/**
 * Returns a price with the decimals of its pair, and a tiny one with more. Callers pass the market's quote asset as `base` and its
 * base as `quote`.
 */
export function price_text(
  price: number,
  base: PricedAsset,
  quote: PricedAsset,
  rules: PriceRules = 'general',
): string {
  return format_number(price, visibleDecimals(price, priceDecimals(base, quote, rules)))
}

/** A price text in parts that are drawn in different weights. */
export interface PriceText {
  readonly text: string
  readonly int: string
  /** Of a price above 1 the decimals without the zeros at the end, else the zeros at the beginning. */
  readonly dec: string | undefined
  /** Of a price above 1 the zeros at the end, else the decimals without the zeros at the beginning. */
  readonly trailing: string | undefined
  readonly full: number
}

export function price_to_text(
  price: number,
  base: PricedAsset | undefined,
  quote: PricedAsset | undefined,
  rules: PriceRules = 'general',
  forcePrecision?: number,
): PriceText | undefined {
  if (typeof price !== 'number' || !base || !quote) return undefined
  const full = Number.isFinite(price) || Number.isNaN(price) ? price : 0
  const text = forcePrecision ? format_number(full, forcePrecision) : price_text(full, base, quote, rules)
  const [int = '', decimals] = text.split('.')
  return { text, int, ...split(decimals, full > 1), full }
}

function split(decimals: string | undefined, aboveOne: boolean): Pick<PriceText, 'dec' | 'trailing'> {
  const [, dec = '', trailing = ''] = (aboveOne ? /^(\d*?)(0*)$/ : /^(0*)(\d*)$/).exec(decimals ?? '') ?? []
  if (!decimals || (aboveOne ? !trailing : !dec)) return { dec: decimals, trailing: undefined }
  return { dec: dec || undefined, trailing }
}
