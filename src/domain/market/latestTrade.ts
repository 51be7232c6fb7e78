import type { MarketPair } from '@domain/money/market'
import type { FillOrder } from '@domain/money/orders/FillOrder'
import { type PriceText, price_to_text } from '@domain/money/priceText'
import type { Rate } from './placing/orderEntry'

export interface LatestTrade {
  readonly price: PriceText
  /** The same price as an exact ratio. */
  readonly rate: Rate
  readonly direction: 'up' | 'down' | 'same'
}

/** Returns the newest fill's price, and its direction compared with the third-newest fill. `fills` are newest first. */
export function latestTrade(fills: readonly FillOrder[], pair: MarketPair): LatestTrade | undefined {
  const [newest] = fills
  const earlier = fills[2] ?? fills.at(-1)
  const price = newest && price_to_text(newest.getPrice(), pair.quote, pair.base)
  if (!price || !earlier) return undefined
  const change = newest.getPrice() - earlier.getPrice()
  return { price, rate: rateOf(newest, pair), direction: change === 0 ? 'same' : change > 0 ? 'up' : 'down' }
}

function rateOf({ price: { base, quote } }: FillOrder, pair: MarketPair): Rate {
  const [turnover, amount] = base.asset_id === pair.base.id ? [base, quote] : [quote, base]
  return { turnover: BigInt(turnover.amount), amount: BigInt(amount.amount) }
}
