import type { HistoryEntry } from '@chainlib/chain/objects'
import { toBigInt } from '@chainlib/serializer/toBigInt'
import type { MarketPair } from '@domain/money/market'
import { FillOrder, fillOfHistory } from '@domain/money/orders/FillOrder'
import { precisionsOf } from './priceFeed'

/**
 * Returns the fills of an account's orders in one market, with what they have brought after the market fee. Both lists are
 * newest first.
 */
export function ownFills(history: readonly HistoryEntry[], market: MarketPair): readonly FillOrder[] {
  const assets = [market.base.id, market.quote.id]
  return history.flatMap(entry => {
    const fill = fillOfHistory(entry)
    if (!fill || ![fill.op.pays, fill.op.receives].every(({ asset_id }) => assets.includes(asset_id))) return []
    const { pays, receives, fee } = fill.op
    const amount = String(toBigInt(receives.amount) - toBigInt(fee.amount))
    // The price is that of the market, before the fee.
    const op = { fill_price: { base: pays, quote: receives }, ...fill.op, receives: { ...receives, amount } }
    return [new FillOrder({ ...fill, op }, precisionsOf(market), market.quote.id)]
  })
}
