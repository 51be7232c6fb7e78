import type { HistoryEntry } from '@chainlib/chain/objects'
import type { MarketPair } from '@domain/money/market'
import { FillOrder, fillOfHistory } from '@domain/money/orders/FillOrder'
import { precisionsOf } from './priceFeed'

/** Returns the fills of an account's orders in one market. Both lists are newest first. */
export function ownFills(history: readonly HistoryEntry[], market: MarketPair): readonly FillOrder[] {
  const assets = [market.base.id, market.quote.id]
  return history.flatMap(entry => {
    const fill = fillOfHistory(entry)
    if (!fill || ![fill.op.pays, fill.op.receives].every(({ asset_id }) => assets.includes(asset_id))) return []
    return [new FillOrder(fill, precisionsOf(market), market.quote.id)]
  })
}
