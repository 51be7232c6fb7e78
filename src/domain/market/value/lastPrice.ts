import { ANSWER_MS, requireNode } from '@chainlib/chain/ChainNode'
import { chainClock, timeStringToDate } from '@chainlib/chain/chainClock'
import type { PriceRatio } from '@chainlib/chain/objects'
import { queryClient } from '@core/queryClient'
import { isValidPrice } from '@domain/money/convert'
import { notifyManager, type Query, QueryObserver, queryOptions } from '@tanstack/react-query'

/** Minimum age at which a price is read again. */
const FRESH_MS = 6_000
/** Maximum of that age, which is a tenth of the time since the last trade: most coins are hardly traded. */
const QUIET_MS = 60_000
/** An account may hold hundreds of coins. This many prices are read again in a second, whichever components show them. */
const READS = 10
/** The price of an older trade does not say what a coin is worth now. */
const OLDEST_MS = 50 * 3_600_000

const key = 'lastPrice'

interface LastPrice extends PriceRatio {
  /** Time of the trade, in ms. */
  readonly time: number
}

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

/** Whether a page has read prices lately. */
export function arePricesKnown(): boolean {
  return queryClient.getQueriesData({ queryKey: [key] }).some(([, price]) => price !== undefined)
}

let refresh: QueryObserver<null> | undefined
let invalidatedAt = 0
/** Prices that could not be read again the last time. */
const failed = new WeakSet<Query>()

/** Lets all prices that are older than this call be read again soon, however long they have held: the user may have traded. */
export function invalidatePrices(): void {
  invalidatedAt = Date.now()
}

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

/** The prices that are being read again. One that has arrived waits here for the next turn. */
const reads = new Map<Query, { readonly price: unknown; readonly updatedAt: number } | undefined>()

/**
 * Shows the prices that have arrived, all at once, so that a page renders once for them. Then it reads the oldest ones again, and
 * does not wait: a slow answer delays no other price.
 */
function refreshPrices(): null {
  notifyManager.batch(() => {
    for (const [query, arrived] of reads) {
      if (!arrived) continue
      reads.delete(query)
      // Not by its key: the query may have been removed since, and the price be old.
      query.setData(arrived.price, { updatedAt: arrived.updatedAt, manual: true })
    }
  })
  const due = queryClient
    .getQueryCache()
    .findAll({ queryKey: [key], type: 'active', predicate: isDue })
    .sort((a, b) => ageOf(b) - ageOf(a))
    .slice(0, READS)
  for (const query of due) void readAgain(query)
  return null
}

function isDue(query: Query): boolean {
  const { data, dataUpdatedAt } = query.state
  if (data === undefined || reads.has(query)) return false
  const isInvalid = failed.has(query) || dataUpdatedAt <= invalidatedAt
  const heldMs = isInvalid ? 0 : chainClock.now() - tradedAt(data)
  return ageOf(query) >= Math.min(Math.max(heldMs / 10, FRESH_MS), QUIET_MS)
}

function tradedAt(price: unknown): number {
  return price instanceof Object && 'time' in price ? Number(price.time) : 0
}

/** In ms. A price from before the phone's clock was set back is old too. */
function ageOf({ state }: Query): number {
  return Math.abs(Date.now() - state.dataUpdatedAt)
}

async function readAgain(query: Query): Promise<void> {
  const [, base, quote] = query.queryKey
  reads.set(query, undefined)
  const askedAt = Date.now()
  try {
    const price = await readLastPrice(String(base), String(quote))
    failed.delete(query)
    // Not the time of the answer: the user may have traded in between.
    reads.set(query, { price, updatedAt: askedAt })
  } catch {
    failed.add(query)
    // The price stays until its next turn, so that it does not keep others from theirs.
    reads.set(query, { price: query.state.data, updatedAt: Date.now() })
  }
}

async function readLastPrice(base: string, quote: string): Promise<LastPrice | null> {
  const [fill] = await requireNode().history_api().exec('get_fill_order_history', [base, quote, 1], ANSWER_MS)
  if (!fill) return null
  const time = timeStringToDate(fill.time).getTime()
  // By the chain's time: a phone whose clock is fast would show no values.
  if (chainClock.now() - time > OLDEST_MS) return null
  const price = { base: fill.op.pays, quote: fill.op.receives, time }
  return isValidPrice(price) ? price : null
}
