import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { chainClock } from '@chainlib/chain/chainClock'
import type { CallOrderObject, ChainAsset, MarketBucket, MarketFill, SettleOrderObject } from '@chainlib/chain/objects'
import { BaseStore } from '@core/BaseStore'
import { storage } from '@core/storage'
import type { FeedPrice } from '@domain/money/FeedPrice'
import { isSameMarket, type MarketPair, peggedAsset } from '@domain/money/market'
import { didOrdersChange } from '@domain/money/orders/BookOrder'
import { CallOrder } from '@domain/money/orders/CallOrder'
import { FillOrder } from '@domain/money/orders/FillOrder'
import { LimitOrder } from '@domain/money/orders/LimitOrder'
import { SettleOrder } from '@domain/money/orders/SettleOrder'
import type { ChartBar } from '@ui/chart/feed'
import * as v from 'valibot'
import type { BarsUpdate } from './fetchBars'
import type { BookUpdate } from './fetchBook'
import { MarketsActions } from './MarketsActions'
import { emptyBook, type OrderBook, orderBook } from './orderBook'
import { mergeBuckets, priceBars } from './priceBars'
import { type PriceFeed, precisionsOf, priceFeed } from './priceFeed'

interface Market {
  /** The market that the other fields describe. Undefined while no market is followed. */
  readonly activeMarket: MarketPair | undefined
  /** Whether the orders and trades of `activeMarket` have been read. The bars may come later. */
  readonly marketReady: boolean
  /** What could not be read at the last attempt. */
  readonly failed: { readonly book: boolean; readonly bars: boolean }
  readonly marketLimitOrders: ReadonlyMap<string, LimitOrder>
  /** Margin positions with a margin call. */
  readonly marketCallOrders: ReadonlyMap<string, CallOrder>
  readonly marketSettleOrders: readonly SettleOrder[]
  readonly marketData: OrderBook
  /** Newest first, each trade once. */
  readonly activeMarketHistory: readonly FillOrder[]
  readonly feedPrice: FeedPrice | undefined
  /** The call price nearest to the market among all that were called since it was opened. */
  readonly lowestCallPrice: number | undefined
  /** Bars, oldest first. Undefined until those of this market and width have been read. */
  readonly priceData: readonly ChartBar[] | undefined
}

export interface MarketsState extends Market {
  /** Width of a bar, in seconds. */
  readonly bucketSize: number
  /** Widths of bars that the node offers, in seconds. */
  readonly buckets: readonly number[]
}

/** Records of the node from which the state is computed. Notices change them. */
interface Records {
  readonly calls: readonly CallOrderObject[]
  readonly settles: readonly SettleOrderObject[]
  readonly price: readonly MarketBucket[]
}

const noMarket: Market = {
  activeMarket: undefined,
  marketReady: false,
  failed: { book: false, bars: false },
  marketLimitOrders: new Map(),
  marketCallOrders: new Map(),
  marketSettleOrders: [],
  marketData: emptyBook,
  activeMarketHistory: [],
  feedPrice: undefined,
  lowestCallPrice: undefined,
  priceData: undefined,
}
const noRecords: Records = { calls: [], settles: [], price: [] }

const FOUR_HOURS = 14_400

class Store extends BaseStore<MarketsState> {
  #records = noRecords

  constructor() {
    super({ ...noMarket, bucketSize: storage.get('bucketSize', v.number(), FOUR_HOURS), buckets: [300, 3_600, 86_400] })
    this.follow(MarketsActions.switchMarket, activeMarket => {
      this.#records = noRecords
      this.setState({ ...noMarket, activeMarket })
    })
    this.follow(MarketsActions.updateBook, update => this.#takeBook(update))
    this.follow(MarketsActions.updateBars, update => this.#takeBars(update))
    this.follow(MarketsActions.reportFailure, part => this.#setFailed(part, true))
    this.follow(MarketsActions.forgetFailures, () => this.setState({ failed: noMarket.failed }))
    this.follow(MarketsActions.cancelLimitOrderSuccess, ids => this.#dropOrders(ids))
    this.follow(MarketsActions.closeCallOrderSuccess, ids => this.#dropPositions(ids))
    this.follow(MarketsActions.callOrderUpdate, order => this.#takePosition(order))
    this.follow(MarketsActions.feedUpdate, asset => this.#takeFeed(asset))
    this.follow(MarketsActions.changeBucketSize, bucketSize => {
      if (bucketSize !== this.getState().bucketSize) this.#setBucketSize(bucketSize)
      storage.remember('bucketSize', bucketSize)
    })
  }

  #takeBook({ limits, calls, settles, history }: BookUpdate): void {
    const { activeMarket, marketLimitOrders: held } = this.getState()
    if (!activeMarket) return
    const pair = { base: newest(activeMarket.base), quote: newest(activeMarket.quote) }
    // Unchanged orders keep their computed prices and amounts.
    const orders = limits.map(record => {
      const order = held.get(record.id)
      return order?.isCurrent(record) ? order : new LimitOrder(record, precisionsOf(pair), pair.quote.id)
    })
    this.#showOrders({ marketLimitOrders: new Map(orders.map(order => [order.id, order])) })
    this.#reckon(pair, { ...(calls && { calls }), ...(settles && { settles }) })
    if (history) this.setState({ activeMarketHistory: fillsOf(history, pair) })
    this.setState({ marketReady: true })
    this.#setFailed('book', false)
  }

  #takeBars({ price, bucketSize, buckets }: BarsUpdate): void {
    const { activeMarket } = this.getState()
    if (!activeMarket) return
    if (buckets) this.#offerBucketSizes(buckets)
    if (bucketSize === this.getState().bucketSize) this.#takeBuckets(price, activeMarket)
    this.#setFailed('bars', false)
  }

  #setFailed(part: 'book' | 'bars', isFailed: boolean): void {
    const { failed } = this.getState()
    if (failed[part] !== isFailed) this.setState({ failed: { ...failed, [part]: isFailed } })
  }

  /** The book is rebuilt only when it changes. */
  #showOrders(orders: Partial<Pick<Market, 'marketLimitOrders' | 'marketCallOrders'>>): void {
    const held = this.getState()
    const { marketLimitOrders, marketCallOrders } = { ...held, ...orders }
    const isChanged =
      didOrdersChange(marketLimitOrders, held.marketLimitOrders) ||
      didOrdersChange(marketCallOrders, held.marketCallOrders)
    if (!isChanged) return
    const marketData = orderBook(marketLimitOrders.values(), marketCallOrders.values(), held.marketData)
    this.setState({ ...orders, marketData })
  }

  #dropOrders(ids: readonly string[]): void {
    const orders = new Map(this.getState().marketLimitOrders)
    for (const id of ids) orders.delete(id)
    this.#showOrders({ marketLimitOrders: orders })
  }

  #dropPositions(ids: readonly string[]): void {
    const { activeMarket } = this.getState()
    if (!activeMarket || !this.#records.calls.some(({ id }) => ids.includes(id))) return
    this.#reckon(activeMarket, { calls: this.#records.calls.filter(({ id }) => !ids.includes(id)) })
  }

  #takePosition(order: CallOrderObject): void {
    const { activeMarket } = this.getState()
    if (!activeMarket || peggedAsset(activeMarket)?.id !== order.call_price.quote.asset_id) return
    this.#reckon(activeMarket, { calls: [...this.#records.calls.filter(({ id }) => id !== order.id), order] })
  }

  #takeFeed(asset: ChainAsset): void {
    const { activeMarket } = this.getState()
    if (!activeMarket || peggedAsset(activeMarket)?.id !== asset.id) return
    const { base, quote } = activeMarket
    this.#reckon(base.id === asset.id ? { base: asset, quote } : { base, quote: asset }, {})
  }

  /** Computes everything that depends on the price feed. */
  #reckon(pair: MarketPair, news: Partial<Records>): void {
    this.#records = { ...this.#records, ...news }
    const { activeMarket, feedPrice, lowestCallPrice } = this.getState()
    const feed = priceFeed(pair)
    const marketCallOrders = calledPositions(this.#records.calls, pair, feed)
    this.setState({
      activeMarket: pair.base === activeMarket?.base && pair.quote === activeMarket.quote ? activeMarket : pair,
      feedPrice: feed && feedPrice?.equals(feed.price) && feedPrice.sqr === feed.price.sqr ? feedPrice : feed?.price,
      marketSettleOrders: settleOrders(this.#records.settles, pair, feed),
      lowestCallPrice: extremeCallPrice(lowestCallPrice, marketCallOrders),
    })
    this.#showOrders({ marketCallOrders })
  }

  #offerBucketSizes(buckets: readonly number[]): void {
    this.setState({ buckets })
    const widest = buckets.at(-1)
    if (widest && !buckets.includes(this.getState().bucketSize)) this.#setBucketSize(widest)
  }

  /** Sets the width of a bar, and drops the bars of the previous width. */
  #setBucketSize(bucketSize: number): void {
    this.#records = { ...this.#records, price: [] }
    this.setState({ bucketSize, priceData: undefined })
    this.#setFailed('bars', false)
  }

  #takeBuckets(newer: readonly MarketBucket[], pair: MarketPair): void {
    const price = mergeBuckets(this.#records.price, newer)
    this.#records = { ...this.#records, price }
    this.setState({ priceData: priceBars(price, pair, this.getState().bucketSize, chainClock.now()) })
  }
}

/** Live data of the market that `livePair` follows. */
export const MarketsStore = new Store()

/** Whether the state is that of this market, and its orders and trades have been read. */
export function isMarketReady({ activeMarket, marketReady }: MarketsState, pair: MarketPair): boolean {
  return marketReady && activeMarket !== undefined && isSameMarket(activeMarket, pair)
}

/** Returns the asset with its latest price feed. */
function newest(asset: ChainAsset): ChainAsset {
  return ChainStore.getAsset(asset.id) ?? asset
}

function fillsOf(history: readonly MarketFill[], pair: MarketPair): readonly FillOrder[] {
  const isShown = ({ op }: MarketFill) =>
    !op.is_maker && Number(op.pays.amount) !== 0 && Number(op.receives.amount) !== 0
  return history.filter(isShown).map(fill => new FillOrder(fill, precisionsOf(pair), pair.quote.id))
}

function calledPositions(
  records: readonly CallOrderObject[],
  pair: MarketPair,
  feed: PriceFeed | undefined,
): ReadonlyMap<string, CallOrder> {
  if (!feed || feed.isPredictionMarket) return noMarket.marketCallOrders
  const positions = records.flatMap(record => {
    try {
      return new CallOrder(record, precisionsOf(pair), pair.quote.id, feed.price)
    } catch (error) {
      console.warn(`The position ${record.id} is left out of the book`, error)
      return []
    }
  })
  return new Map(positions.filter(position => position.isMarginCalled()).map(position => [position.id, position]))
}

function settleOrders(
  records: readonly SettleOrderObject[],
  pair: MarketPair,
  feed: PriceFeed | undefined,
): readonly SettleOrder[] {
  if (!feed) return noMarket.marketSettleOrders
  return records.map(record => new SettleOrder(record, precisionsOf(pair), pair.quote.id, feed.price, feed))
}

function extremeCallPrice(previous: number | undefined, positions: ReadonlyMap<string, CallOrder>): number | undefined {
  const prices = [...positions.values()].map(({ call_price }) => call_price.toReal())
  const all = previous === undefined ? prices : [previous, ...prices]
  if (all.length === 0) return undefined
  const [first] = positions.values()
  return first && !first.isBid() ? Math.max(...all) : Math.min(...all)
}
