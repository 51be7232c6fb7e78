import { sortTextAscending } from '@domain/money/formatNumber'
import type { ExchangeMarketEntry } from '@domain/services/ZorbDexMethod'

export interface MarketOrder {
  readonly column: 'name' | 'change'
  readonly desc: boolean
}

/** Returns the order after a tap on a column's head: each tap turns the direction, whichever column it is. */
export function nextOrder({ desc }: MarketOrder, column: MarketOrder['column']): MarketOrder {
  return { column, desc: !desc }
}

/** Returns the markets whose quote symbol contains the text, in this order. `changes`: one for each market. */
export function sortMarkets(
  markets: readonly ExchangeMarketEntry[],
  changes: readonly number[],
  { column, desc }: MarketOrder,
  filter: string,
): readonly ExchangeMarketEntry[] {
  const rows = markets.map((market, index) => ({ market, change: changes[index] ?? 0 }))
  const direction = desc ? -1 : 1
  const compare = (a: (typeof rows)[number], b: (typeof rows)[number]) =>
    column === 'name' ? sortTextAscending(a.market.leftCoin, b.market.leftCoin) : a.change - b.change
  return rows
    .filter(({ market }) => market.leftCoin.includes(filter.toUpperCase()))
    .sort((a, b) => direction * compare(a, b))
    .map(({ market }) => market)
}
