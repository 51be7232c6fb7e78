import type { MarketPair } from '@domain/money/market'
import type { FillOrder } from '@domain/money/orders/FillOrder'
import { type PriceText, price_to_text } from '@domain/money/priceText'

export interface LatestTrade {
  readonly price: PriceText
  readonly direction: 'up' | 'down' | 'same'
}

/** Returns the newest fill's price, and its direction compared with the third-newest fill. `fills` are newest first. */
export function latestTrade(fills: readonly FillOrder[], { base, quote }: MarketPair): LatestTrade | undefined {
  const [newest] = fills
  const earlier = fills[2] ?? fills.at(-1)
  const price = newest && price_to_text(newest.getPrice(), quote, base)
  if (!price || !earlier) return undefined
  const change = newest.getPrice() - earlier.getPrice()
  return { price, direction: change === 0 ? 'same' : change > 0 ? 'up' : 'down' }
}
