import { ANSWER_MS, requireNode } from '@chainlib/chain/ChainNode'
import type { CallOrderObject, LimitOrderObject, MarketFill, SettleOrderObject } from '@chainlib/chain/objects'
import { type MarketPair, peggedAsset } from '@domain/money/market'

/** The orders and trades of a market, as far as they were requested. */
export interface BookUpdate {
  readonly limits: readonly LimitOrderObject[]
  readonly calls?: readonly CallOrderObject[] | undefined
  readonly settles?: readonly SettleOrderObject[] | undefined
  /** Newest first. */
  readonly history?: readonly MarketFill[] | undefined
}

interface Parts {
  /** Limit orders of each side. */
  readonly limit: number
  /** Margin positions and requests to settle, where the market has them. */
  readonly positions: boolean
  readonly fills: boolean
}

const MAX_POSITIONS = 300
const MAX_FILLS = 50

/** Reads all parts at the same time, so that they fit together. */
export async function fetchBook(pair: MarketPair, { limit, positions, fills }: Parts): Promise<BookUpdate> {
  const node = requireNode()
  const database = node.db_api()
  const [base, quote] = [pair.base.id, pair.quote.id]
  const pegged = positions ? peggedAsset(pair) : undefined
  const [limits, calls, settles, history] = await Promise.all([
    database.exec('get_limit_orders', [base, quote, limit], ANSWER_MS),
    pegged && database.exec('get_call_orders', [pegged.id, MAX_POSITIONS], ANSWER_MS),
    pegged && database.exec('get_settle_orders', [pegged.id, MAX_POSITIONS], ANSWER_MS),
    fills ? node.history_api().exec('get_fill_order_history', [base, quote, MAX_FILLS], ANSWER_MS) : undefined,
  ])
  return { limits, calls, settles, history }
}
