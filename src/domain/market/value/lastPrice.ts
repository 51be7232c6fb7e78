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

/** Whether a component has shown values lately. */
export function arePricesKnown(): boolean {
  return queryClient.getQueryCache().find({ queryKey: [key], exact: false }) !== undefined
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

/** Prices that are being read again. */
const reading = new Set<Query>()
/** The others do not wait longer for a slow answer. */
const PATIENCE_MS = 1000

/** Reads the oldest prices again. They change at the same time, so that a page renders once for all of them. */
async function refreshPrices(): Promise<null> {
  const due = queryClient
    .getQueryCache()
    .findAll({ queryKey: [key], type: 'active', predicate: isDue })
    .sort((a, b) => a.state.dataUpdatedAt - b.state.dataUpdatedAt)
    .slice(0, READS)
  let arrived: (() => void)[] = []
  const show = () => {
    notifyManager.batch(() => {
      for (const change of arrived) change()
    })
    arrived = []
  }
  let isLate = false
  const reads = due.map(async query => {
    const [, base, quote] = query.queryKey
    reading.add(query)
    // After a failure the price stays until its next turn, so that it does not keep others from theirs.
    const price = await readLastPrice(String(base), String(quote)).catch(() => query.state.data)
    reading.delete(query)
    arrived.push(() => query.setData(price))
    if (isLate) show()
  })
  await Promise.race([Promise.all(reads), new Promise(resolve => setTimeout(resolve, PATIENCE_MS))])
  isLate = true
  show()
  return null
}

function isDue(query: Query): boolean {
  const { state } = query
  return !reading.has(query) && state.data !== undefined && Date.now() - state.dataUpdatedAt >= FRESH_MS
}

async function readLastPrice(base: string, quote: string): Promise<PriceRatio | null> {
  const answer = requireNode().history_api().exec('get_fill_order_history', [base, quote, 1])
  const [fill] = await nodeAnswer(answer)
  if (!fill || Date.now() - timeStringToDate(fill.time).getTime() > OLDEST_MS) return null
  const price = { base: fill.op.pays, quote: fill.op.receives }
  return isValidPrice(price) ? price : null
}
