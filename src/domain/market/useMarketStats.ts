import { requireNode } from '@chainlib/chain/ChainNode'
import { chainClock } from '@chainlib/chain/chainClock'
import type { MarketBucket, MarketFill } from '@chainlib/chain/objects'
import { queryClient } from '@core/queryClient'
import type { MarketPair } from '@domain/money/market'
import { queryOptions, skipToken, useQuery } from '@tanstack/react-query'
import { nodeTime } from './fetchBars'
import { type MarketStats, marketStats } from './marketStats'
import { mergeBuckets } from './priceBars'

const HOUR = 3_600
/** Minimum age at which statistics are requested again. */
const FRESH_MS = 6_000

interface Reading {
  readonly stats: MarketStats
  /** The buckets that the statistics come from, an hour each, oldest first. */
  readonly buckets: readonly MarketBucket[]
  /** The newest fill, if there is one. */
  readonly fills: readonly MarketFill[]
  readonly chain: string | undefined
}

const statsOf = ({ stats }: Reading) => stats

/** `everyMs`: the interval of requests while a component shows the statistics. Without it they end with the first answer. */
export function marketStatsQuery(pair: MarketPair | undefined, everyMs?: number) {
  const queryKey = ['marketStats', pair?.base.id, pair?.quote.id]
  return queryOptions({
    queryKey,
    queryFn: pair ? () => readMarket(pair, queryClient.getQueryData<Reading>(queryKey)) : skipToken,
    select: statsOf,
    // Statistics from before the phone's clock was set back are old, too.
    staleTime: ({ state }) => (state.dataUpdatedAt > Date.now() ? Number.NEGATIVE_INFINITY : FRESH_MS),
    refetchInterval: ({ state }) => (everyMs !== undefined || !state.data) && Math.max(everyMs ?? 0, FRESH_MS),
  })
}

/** Returns the statistics, or undefined until they are known. All components that show a pair share its requests. */
export function useMarketStats(pair: MarketPair | undefined, everyMs?: number): MarketStats | undefined {
  return useQuery(marketStatsQuery(pair, everyMs), queryClient).data
}

/**
 * Reads the last 50 hours, and after the first time only the newest bucket, which still changes, and later ones. The
 * newest fill is requested again only if there was a trade.
 */
async function readMarket(pair: MarketPair, previous: Reading | undefined): Promise<Reading> {
  const now = chainClock.now()
  const node = requireNode()
  const [base, quote] = [pair.base.id, pair.quote.id]
  const start = nodeTime(now - 50 * HOUR * 1000)
  const before = previous && previous.chain === node.chain_id ? previous : undefined
  const known = before?.buckets.filter(({ key }) => key.open >= start) ?? []
  const from = known.at(-1)?.key.open ?? start
  const to = nodeTime(now + 24 * HOUR * 1000)
  const newer = await node.history_api().exec('get_market_history', [base, quote, HOUR, from, to])
  const buckets = mergeBuckets(known, newer)
  const isQuiet = before && traded(before.buckets.at(-1)) === traded(buckets.at(-1))
  const fills = isQuiet ? before.fills : await node.history_api().exec('get_fill_order_history', [base, quote, 1])
  return { stats: marketStats(buckets, fills, pair, now), buckets, fills, chain: node.chain_id }
}

/** Identifies what a bucket counts: each trade changes it. */
function traded(bucket: MarketBucket | undefined): string | undefined {
  return bucket && [bucket.key.open, bucket.base_volume, bucket.quote_volume].join()
}
