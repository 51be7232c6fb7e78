import { requireNode } from '@chainlib/chain/ChainNode'
import type { MarketBucket } from '@chainlib/chain/objects'
import { queryClient } from '@core/queryClient'
import type { MarketPair } from '@domain/money/market'
import { queryOptions, skipToken, useQuery } from '@tanstack/react-query'
import { nodeTime } from './fetchBars'
import { type MarketStats, marketStats } from './marketStats'
import { mergeBuckets } from './priceBars'

const HOUR = 3_600
/** Statistics that are younger are not requested again. */
const FRESH_MS = 6_000

interface Reading {
  readonly stats: MarketStats
  /** The buckets that the statistics come from, an hour each, oldest first. */
  readonly buckets: readonly MarketBucket[]
  readonly chain: string | undefined
}

const statsOf = ({ stats }: Reading) => stats

/** `everyMs`: the interval of requests while a component shows the statistics. */
export function marketStatsQuery(pair: MarketPair | undefined, everyMs?: number) {
  const queryKey = ['marketStats', pair?.base.id, pair?.quote.id]
  return queryOptions({
    queryKey,
    queryFn: pair ? () => readMarket(pair, queryClient.getQueryData<Reading>(queryKey)) : skipToken,
    select: statsOf,
    staleTime: FRESH_MS,
    refetchInterval: everyMs !== undefined && Math.max(everyMs, FRESH_MS),
  })
}

/** Returns the statistics, or undefined until they are known. All components that show a pair share its requests. */
export function useMarketStats(pair: MarketPair | undefined, everyMs?: number): MarketStats | undefined {
  return useQuery(marketStatsQuery(pair, everyMs), queryClient).data
}

/** Reads the last 50 hours, and after the first time only the newest bucket, which still changes, and later ones. */
async function readMarket(pair: MarketPair, previous: Reading | undefined): Promise<Reading> {
  const now = Date.now()
  const node = requireNode()
  const [base, quote] = [pair.base.id, pair.quote.id]
  const start = nodeTime(now - 50 * HOUR * 1000)
  const held = previous && previous.chain === node.chain_id ? previous.buckets : []
  const known = held.filter(({ key }) => key.open >= start)
  const from = known.at(-1)?.key.open ?? start
  const [buckets, fills] = await Promise.all([
    node.history_api().exec('get_market_history', [base, quote, HOUR, from, nodeTime(now + 24 * HOUR * 1000)]),
    node.history_api().exec('get_fill_order_history', [base, quote, 1]),
  ])
  const all = mergeBuckets(known, buckets)
  return { stats: marketStats(all, fills, pair, now), buckets: all, chain: node.chain_id }
}
