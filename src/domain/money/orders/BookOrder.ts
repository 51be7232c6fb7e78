import type { Asset } from '../Asset'
import type { Price } from '../Price'

/**
 * An entry of an order book. It is an ask if it sells the market's quote asset. On both sides the price is the amount
 * of the other asset for one unit of the quote.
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

/** Whether an order was added, removed or changed. */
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
