import { ANSWER_MS, requireNode } from '@chainlib/chain/ChainNode'
import { chainClock } from '@chainlib/chain/chainClock'
import type { MarketBucket } from '@chainlib/chain/objects'
import type { MarketPair } from '@domain/money/market'

/** The price history of a market. */
export interface BarsUpdate {
  /** Oldest first. */
  readonly price: readonly MarketBucket[]
  /** The width in seconds that `price` was asked for. */
  readonly bucketSize: number
  /** The widths that the node offers. */
  readonly buckets?: readonly number[] | undefined
}

interface Parts {
  readonly bucketSize: number
  /** Time in ms of the oldest bucket that may have changed. Default: all are read that a chart shows. */
  readonly since?: number | undefined
  /** Whether to ask for the widths on offer. */
  readonly sizes: boolean
}

/** Windows of time that are read, back from now. A node returns the buckets of one of them at once. */
const WINDOWS = 3
const BUCKETS_IN_WINDOW = 200
const DAY = 86_400_000

export async function fetchBars({ base, quote }: MarketPair, parts: Parts): Promise<BarsUpdate> {
  const { bucketSize, since = 0, sizes } = parts
  const archive = requireNode().history_api()
  const now = chainClock.now()
  // A second less than the full width, which can hold one bucket more than the node returns.
  const startOf = (window: number) => now - window * BUCKETS_IN_WINDOW * bucketSize * 1000 + 1000
  const windows = Array.from({ length: WINDOWS }, (_, newer) => ({
    start: startOf(newer + 1),
    end: newer === 0 ? now + DAY : startOf(newer),
  }))
  const answers = windows
    .filter(({ end }) => end > since)
    .map(({ start, end }) =>
      archive.exec(
        'get_market_history',
        [base.id, quote.id, bucketSize, nodeTime(Math.max(start, since)), nodeTime(end)],
        ANSWER_MS,
      ),
    )
  const [buckets, ...price] = await Promise.all([
    sizes ? archive.exec('get_market_history_buckets', [], ANSWER_MS) : undefined,
    ...answers,
  ])
  return { price: price.reverse().flat(), bucketSize, buckets }
}

/** Returns a time as the node reads it: in UTC, without a fraction and without a zone letter. */
export function nodeTime(time: number): string {
  return new Date(time).toISOString().slice(0, 19)
}
