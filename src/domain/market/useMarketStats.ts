import { requireNode } from '@chainlib/chain/ChainNode'
import { queryClient } from '@core/queryClient'
import type { MarketPair } from '@domain/money/market'
import { queryOptions, skipToken, useQuery } from '@tanstack/react-query'
import { nodeTime } from './fetchPair'
import { type MarketStats, marketStats } from './marketStats'

const HOUR = 3_600
/** Younger ones are not asked for again. */
const FRESH_MS = 6_000

/** `everyMs`: asked for again and again as long as somebody shows them. */
export function marketStatsQuery(pair: MarketPair | undefined, everyMs?: number) {
  return queryOptions({
    queryKey: ['marketStats', pair?.base.id, pair?.quote.id],
    queryFn: pair ? () => fetchStats(pair) : skipToken,
    staleTime: FRESH_MS,
    refetchInterval: everyMs ?? false,
  })
}

/** One request a pair and period for the whole app, however many rows ask. Undefined until they are known. */
export function useMarketStats(pair: MarketPair | undefined, everyMs?: number): MarketStats | undefined {
  return useQuery(marketStatsQuery(pair, everyMs), queryClient).data
}

async function fetchStats(pair: MarketPair): Promise<MarketStats> {
  const now = Date.now()
  const history = requireNode().history_api()
  const [base, quote] = [pair.base.id, pair.quote.id]
  const from = nodeTime(now - 50 * HOUR * 1000)
  const [buckets, fills] = await Promise.all([
    history.exec('get_market_history', [base, quote, HOUR, from, nodeTime(now + 24 * HOUR * 1000)]),
    history.exec('get_fill_order_history', [base, quote, 1]),
  ])
  return marketStats(buckets, fills, pair, now)
}
