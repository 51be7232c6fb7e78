import type { PriceRatio } from '@chainlib/chain/objects'
import { get_asset_price } from '@domain/money/convert'
import { trimmedNumber, visibleDecimals } from '@domain/money/formatNumber'
import type { MarketPair } from '@domain/money/market'
import { dearAssets } from '@domain/settings/markets'

/** Returns the price on a tile: whole base units for one quote unit, with as many digits as fit. */
export function tilePrice(close: PriceRatio, { base, quote }: MarketPair): string {
  const price = get_asset_price(close.base.amount, base, close.quote.amount, quote)
  return trimmedNumber(price, visibleDecimals(price, decimalsOf(price, base)))
}

function decimalsOf(price: number, base: MarketPair['base']): number {
  if (price > 1_000) return 0
  if (price > 10) return 2
  return Math.min(Math.max(5, base.precision), dearAssets.includes(base.symbol) ? 8 : 6)
}
