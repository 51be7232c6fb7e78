import type { Asset } from '../Asset'
import type { Price } from '../Price'

/**
 * What stands in an order book. Whoever sells the market's quote asset is an ask, and every price counts the other asset
 * for one unit of it, on both sides of the book.
 */
export interface BookOrder {
  readonly id: string
  isBid(): boolean
  isCall(): boolean
  getPrice(): number
  sellPrice(): Price
  amountForSale(): Asset
  amountToReceive(): Asset
  equals(other: BookOrder): boolean
}

export function requireMarketBase(market_base: string): void {
  if (!market_base) throw new Error('LimitOrder requires a market_base id')
}

/** Whether the book has to be built anew. */
export function didOrdersChange(
  next: ReadonlyMap<string, BookOrder>,
  previous: ReadonlyMap<string, BookOrder>,
): boolean {
  if (next.size !== previous.size) return true
  return [...next].some(([id, order]) => {
    const held = previous.get(id)
    return held !== order && !held?.equals(order)
  })
}
