import { sortID } from '@domain/money/formatNumber'

interface Order {
  readonly order: { readonly id: string }
  readonly base: { readonly id: string }
  readonly quote: { readonly id: string }
}

/** Groups orders by their market. The market with the oldest order comes first; within a market their sequence stays. */
export function ordersByMarket<Open extends Order>(orders: readonly Open[]): ReadonlyMap<string, readonly Open[]> {
  const oldestFirst = [...orders].sort((a, b) => sortID(a.order.id, b.order.id))
  const markets = new Set(oldestFirst.map(marketOf))
  return new Map([...markets].map(market => [market, orders.filter(order => marketOf(order) === market)]))
}

function marketOf({ base, quote }: Order): string {
  return `${quote.id}/${base.id}`
}
