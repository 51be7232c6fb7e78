import { nodeAnswer, requireNode } from '@chainlib/chain/ChainNode'
import { timeStringToDate } from '@chainlib/chain/chainClock'
import type { PriceRatio } from '@chainlib/chain/objects'
import { queryClient } from '@core/queryClient'
import { isValidPrice } from '@domain/money/convert'
import { notifyManager, type Query, QueryObserver, queryOptions } from '@tanstack/react-query'

/** Minimum age at which a price is read again. */
const FRESH_MS = 6_000
/** An account may hold hundreds of coins. This many prices are read again in a second, whichever components show them. */
const READS = 10
/** The price of an older trade does not say what a coin is worth now. */
const OLDEST_MS = 50 * 3_600_000

const key = 'lastPrice'

/** The price of the last trade between two assets, given by their ids. Null if there was none lately. */
export function lastPriceQuery(base: string, quote: string) {
  return queryOptions({
    queryKey: [key, base, quote],
    queryFn: () => readLastPrice(base, quote),
    // `followPrices` reads a known price again.
    staleTime: Number.POSITIVE_INFINITY,
    refetchInterval: ({ state }) => state.data === undefined && FRESH_MS,
  })
}

let refresh: QueryObserver<null> | undefined

/** Keeps the prices up to date that components show. Returns a function that ends it for this caller. */
export function followPrices(): () => void {
  refresh ??= new QueryObserver<null>(queryClient, {
    queryKey: ['priceRefresh'],
    queryFn: refreshPrices,
    refetchInterval: 1000,
    notifyOnChangeProps: [],
  })
  return refresh.subscribe(() => undefined)
}

/** Reads the oldest prices again. They change at the same time, so that a page renders once for all of them. */
async function refreshPrices(): Promise<null> {
  const due = queryClient
    .getQueryCache()
    .findAll({ queryKey: [key], type: 'active', predicate: isDue })
    .sort((a, b) => a.state.dataUpdatedAt - b.state.dataUpdatedAt)
    .slice(0, READS)
  const prices = await Promise.all(
    due.map(({ queryKey: [, base, quote], state }) =>
      // After a failure the price stays until its next turn, so that it does not keep others from theirs.
      readLastPrice(String(base), String(quote)).catch(() => state.data),
    ),
  )
  notifyManager.batch(() => {
    for (const [index, query] of due.entries()) query.setData(prices[index])
  })
  return null
}

function isDue({ state }: Query): boolean {
  return state.data !== undefined && Date.now() - state.dataUpdatedAt >= FRESH_MS
}

async function readLastPrice(base: string, quote: string): Promise<PriceRatio | null> {
  const answer = requireNode().history_api().exec('get_fill_order_history', [base, quote, 1])
  const [fill] = await nodeAnswer(answer)
  if (!fill || Date.now() - timeStringToDate(fill.time).getTime() > OLDEST_MS) return null
  const price = { base: fill.op.pays, quote: fill.op.receives }
  return isValidPrice(price) ? price : null
}
