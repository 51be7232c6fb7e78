import { requireNode } from '@chainlib/chain/ChainNode'
import type {
  CallOrderObject,
  LimitOrderObject,
  MarketBucket,
  MarketFill,
  SettleOrderObject,
} from '@chainlib/chain/objects'
import { type MarketPair, peggedAsset } from '@domain/money/market'

/** Data of a market, as far as they were requested. */
export interface MarketUpdate {
  readonly limits?: readonly LimitOrderObject[]
  readonly calls?: readonly CallOrderObject[] | undefined
  readonly settles?: readonly SettleOrderObject[] | undefined
  /** Newest first. */
  readonly history?: readonly MarketFill[] | undefined
  /** Oldest first. */
  readonly price?: readonly MarketBucket[] | undefined
  /** The width in seconds that `price` was asked for. */
  readonly bucketSize?: number
  /** The widths that the node offers. */
  readonly buckets?: readonly number[] | undefined
}

/** What to ask for besides the limit orders. */
export interface Parts {
  /** Margin positions and requests to settle, where the market has them. */
  readonly positions: boolean
  readonly fills: boolean
  /** So many windows of price buckets, back from now. */
  readonly windows: 0 | 1 | 3
  readonly bucketSize: number
  readonly sizes: boolean
}

const MOST_POSITIONS = 300
const MOST_FILLS = 50
const BUCKETS_IN_WINDOW = 200
const DAY = 86_400_000

/** All answers at once, so that they fit together. `limit`: orders of each side. */
export async function fetchPair(pair: MarketPair, limit: number, parts: Parts): Promise<MarketUpdate> {
  const node = requireNode()
  const [database, archive] = [node.db_api(), node.history_api()]
  const [base, quote] = [pair.base.id, pair.quote.id]
  const pegged = parts.positions ? peggedAsset(pair) : undefined
  const [limits, calls, settles, history, price, buckets] = await Promise.all([
    database.exec('get_limit_orders', [base, quote, limit]),
    pegged && database.exec('get_call_orders', [pegged.id, MOST_POSITIONS]),
    pegged && database.exec('get_settle_orders', [pegged.id, MOST_POSITIONS]),
    parts.fills ? archive.exec('get_fill_order_history', [base, quote, MOST_FILLS]) : undefined,
    parts.windows > 0 ? fetchBuckets(base, quote, parts.bucketSize, parts.windows) : undefined,
    parts.sizes ? archive.exec('get_market_history_buckets', []) : undefined,
  ])
  return { limits, calls, settles, history, price, buckets, bucketSize: parts.bucketSize }
}

async function fetchBuckets(
  base: string,
  quote: string,
  seconds: number,
  windows: number,
): Promise<readonly MarketBucket[]> {
  const now = Date.now()
  // A second short of its full width: on the stroke of a bucket it would hold one more than the node answers.
  const startOf = (window: number) => now - window * BUCKETS_IN_WINDOW * seconds * 1000 + 1000
  const archive = requireNode().history_api()
  const answers = Array.from({ length: windows }, (_, newer) => {
    const end = newer === 0 ? now + DAY : startOf(newer)
    return archive.exec('get_market_history', [base, quote, seconds, nodeTime(startOf(newer + 1)), nodeTime(end)])
  })
  return (await Promise.all(answers)).reverse().flat()
}

/** UTC without a fraction and without a zone letter. */
export function nodeTime(time: number): string {
  return new Date(time).toISOString().slice(0, 19)
}
