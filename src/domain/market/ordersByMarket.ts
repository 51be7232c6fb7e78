import { sortID } from '@domain/money/formatNumber'

interface Order {
  readonly order: { readonly id: string }
  readonly base: { readonly id: string }
  readonly quote: { readonly id: string }
}

/** Groups orders by their market. The market with the oldest order comes first; within a market their sequence stays. */
export function ordersByMarket<Open extends Order>(orders: readonly Open[]): ReadonlyMap<string, readonly Open[]> {
  const oldestFirst = [...orders].sort((a, b) => sortID(a.order.id, b.order.id))
  const groups = new Map<string, Open[]>(oldestFirst.map(order => [marketOf(order), []]))
  for (const order of orders) groups.get(marketOf(order))?.push(order)
  return groups
}

function marketOf({ base, quote }: Order): string {
  return `${quote.id}/${base.id}`
}
