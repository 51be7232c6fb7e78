import { isAsset } from '@chainlib/chain/cache/kinds'
import type { Answer, ChainObject } from '@chainlib/chain/objects'
import { isLimitOrder } from '@domain/live/isLimitOrder'
import type { MarketPair } from '@domain/money/market'
import { LimitOrder } from '@domain/money/orders/LimitOrder'
import { marketOrientation } from '@domain/settings/markets'
import { precisionsOf } from './priceFeed'

/** An order with the two assets of its market. */
export interface OpenOrder extends MarketPair {
  readonly order: LimitOrder
}

/** Returns the ids of the assets that these orders trade. */
export function tradedAssets(orders: readonly Answer<ChainObject>[]): readonly string[] {
  const prices = orders.flatMap(order => (order && isLimitOrder(order) ? [order.sell_price] : []))
  return [...new Set(prices.flatMap(({ base, quote }) => [base.asset_id, quote.asset_id]))]
}

/**
 * Returns the open orders, the lowest price first. Undefined while one of the orders or of their assets is not known. `market`
 * leaves out those of other markets, and needs no `assets`.
 */
export function openOrders(
  orders: readonly Answer<ChainObject>[],
  assets: readonly Answer<ChainObject>[],
  market?: MarketPair,
): readonly OpenOrder[] | undefined {
  const traded = market ? [market.base, market.quote] : assets
  if (orders.includes(undefined) || traded.includes(undefined)) return undefined
  const known = new Map(traded.flatMap(asset => (asset && isAsset(asset) ? [[asset.id, asset]] : [])))
  return orders
    .flatMap(order => {
      if (!order || !isLimitOrder(order)) return []
      const [sold, wanted] = [order.sell_price.base, order.sell_price.quote].map(({ asset_id }) => known.get(asset_id))
      if (!sold || !wanted) return []
      const { base, quote } = market ?? marketOrientation(sold, wanted)
      return [{ base, quote, order: new LimitOrder(order, precisionsOf({ base, quote }), quote.id) }]
    })
    .sort((a, b) => a.order.getPrice() - b.order.getPrice())
}
