import { isOperation } from '@chainlib/chain/isOperation'
import type { Answer, ChainAccount, OrderAmounts } from '@chainlib/chain/objects'
import type { MarketPair } from '@domain/money/market'

/** An order as it was placed. */
export interface PlacedOrder extends OrderAmounts {
  /** Id of the order's entry in the history. */
  readonly id: string
  /** Id of the account that has placed it. */
  readonly seller: string
  readonly block_num: number
  readonly virtual_op: number
}

/**
 * Returns the orders of all these accounts together, as far as their histories are known: each one once, newest first.
 */
export function placedOrders(accounts: readonly Answer<ChainAccount>[]): readonly PlacedOrder[] {
  const orders = new Map<string, PlacedOrder>()
  for (const { id, op, block_num, virtual_op } of accounts.flatMap(account => account?.history ?? [])) {
    if (isOperation(op, 'limit_order_create')) orders.set(id, { id, block_num, virtual_op, ...op[1] })
  }
  return [...orders.values()].sort((a, b) => b.block_num - a.block_num || b.virtual_op - a.virtual_op)
}

/** Returns the amounts of the market's quote and base asset. An order that sells the quote asset is an ask. */
export function sidesOf({ amount_to_sell, min_to_receive }: OrderAmounts, { quote }: MarketPair) {
  const isAsk = amount_to_sell.asset_id === quote.id
  const [amount, total] = isAsk ? [amount_to_sell, min_to_receive] : [min_to_receive, amount_to_sell]
  return { isAsk, amount, total }
}
