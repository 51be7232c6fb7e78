import type { MarketsState } from '@domain/market/MarketsStore'
import type { MarketPair } from '@domain/money/market'
import { decimalsOf } from './bookLevels'

/** Prices from this one on have two decimals. */
const HIGH_PRICE = 0.8

/** Returns the decimals of a chart's prices, by the latest one. */
export function priceDecimals({ activeMarketHistory, priceData }: MarketsState): number {
  const price = activeMarketHistory[0]?.getPrice() ?? priceData?.at(-1)?.close ?? 0
  return price >= HIGH_PRICE ? 2 : decimalsOf(price)
}

export function volumeDecimals({ quote }: MarketPair): number {
  return Math.min(6, quote.precision)
}
