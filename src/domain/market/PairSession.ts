import { ANSWER_MS, type ChainNode, chainNode, type MarketNews, requireNode } from '@chainlib/chain/ChainNode'
import { type ChainEvents, EmitterInstance } from '@chainlib/chain/events'
import { isOperation } from '@chainlib/chain/isOperation'
import type { SettleOrderRecord } from '@chainlib/chain/objects'
import { type MarketPair, peggedAsset } from '@domain/money/market'
import { fetchBars } from './fetchBars'
import { fetchBook } from './fetchBook'
import { MarketsActions } from './MarketsActions'
import { MarketsStore } from './MarketsStore'
import { ReadLoop } from './ReadLoop'

/** Notices arrive in bursts. Wait this long after the first one before reading. */
const GATHER_MS = 500
const RETRY_MS = 5_000
const nothing = { positions: false, fills: false }

/**
 * Keeps the store up to date with one market, until it is ended. The bars are read apart from the orders and trades, which
 * do not wait for them.
 */
export class PairSession {
  readonly #pair: MarketPair
  /** The connection that has the subscription. */
  #node: ChainNode | undefined
  #isOver = false
  readonly #book = new ReadLoop(() => this.#readBook())
  readonly #bars = new ReadLoop(() => this.#readBars())
  /** Whether notices may have been missed, so that everything is read again. */
  #isBookBehind = true
  #areBarsBehind = true
  /** What has changed besides the limit orders. */
  #news = nothing
  #subscriptions: readonly (() => void)[] = []

  constructor(pair: MarketPair) {
    this.#pair = pair
  }

  begin(): void {
    if (this.#isOver) return
    this.#subscriptions = [
      subscribe('cancel-order', MarketsActions.cancelLimitOrderSuccess),
      subscribe('close-call', MarketsActions.closeCallOrderSuccess),
      subscribe('call-order-update', MarketsActions.callOrderUpdate),
      subscribe('bitasset-update', MarketsActions.feedUpdate),
      subscribe('settle-order-update', order => this.#onSettlement(order)),
    ]
    this.readNow()
  }

  /** Stops all updates of the store. Settles when the node has ended the subscription. */
  async end(): Promise<void> {
    this.#isOver = true
    this.#book.end()
    this.#bars.end()
    for (const unsubscribe of this.#subscriptions) unsubscribe()
    // Subscriptions end with their connection.
    if (!this.#node || this.#node !== chainNode()) return
    const { base, quote } = this.#pair
    const database = this.#node.db_api()
    try {
      await database.exec('unsubscribe_from_market', [this.#onNotice, quote.id, base.id], ANSWER_MS)
    } catch (error) {
      console.error('The market could not be left', error)
    }
  }

  /** Subscribes and reads again, on a new connection. */
  renew(): void {
    if (this.#node === chainNode() && !this.#isBookBehind && !this.#areBarsBehind) return
    this.#isBookBehind = true
    this.#areBarsBehind = true
    this.readNow()
  }

  readNow(): void {
    this.#book.readIn(0)
    this.#bars.readIn(0)
  }

  /** Reads the bars of the store's width. A running read does that by itself if the width has changed. */
  readBars(): void {
    if (!this.#bars.isReading) this.#bars.readIn(0)
  }

  async #readBook(): Promise<number | undefined> {
    const isWhole = this.#isBookBehind
    const news = this.#news
    this.#isBookBehind = false
    this.#news = nothing
    const parts = isWhole ? { limit: 50, positions: true, fills: true } : { limit: 30, ...news }
    try {
      const [, update] = await Promise.all([this.#subscribe(), fetchBook(this.#pair, parts)])
      if (!this.#isOver) MarketsActions.updateBook(update)
      return undefined
    } catch (error) {
      this.#isBookBehind = true
      return this.#retry('book', error)
    }
  }

  async #readBars(): Promise<number | undefined> {
    const isWhole = this.#areBarsBehind
    const { bucketSize, priceData } = MarketsStore.getState()
    this.#areBarsBehind = false
    // Of the bars with trades, the last still changes, and the one before if its final trades came late.
    const since = isWhole ? undefined : priceData?.filter(({ volume }) => volume > 0).at(-2)?.time
    try {
      const update = await fetchBars(this.#pair, { bucketSize, since, sizes: isWhole })
      if (this.#isOver) return undefined
      // If the width has changed and changed back since the request, the older bars are gone: the last ones would stand alone.
      if (since === undefined || MarketsStore.getState().priceData) MarketsActions.updateBars(update)
      // The width has changed since the request.
      return MarketsStore.getState().priceData ? undefined : 0
    } catch (error) {
      this.#areBarsBehind = true
      return this.#retry('bars', error)
    }
  }

  /** Returns the wait until the next attempt. */
  #retry(part: 'book' | 'bars', error: unknown): number | undefined {
    if (this.#isOver) return undefined
    console.error(`The ${part} of the market could not be read`, error)
    MarketsActions.reportFailure(part)
    return RETRY_MS
  }

  async #subscribe(): Promise<void> {
    const node = requireNode()
    if (node === this.#node) return
    this.#node = node
    const { base, quote } = this.#pair
    try {
      await node.db_api().exec('subscribe_to_market', [this.#onNotice, base.id, quote.id], ANSWER_MS)
    } catch (error) {
      this.#node = undefined
      throw error
    }
  }

  readonly #onNotice = (groups: readonly (readonly MarketNews[])[]): void => {
    const news = groups.flat()
    this.#expect({
      positions: news.some(item => !changedId(item)?.startsWith('1.7.')),
      fills: news.some(item => Array.isArray(item) && item[0] && isOperation(item[0], 'fill_order')),
    })
  }

  #onSettlement({ balance }: SettleOrderRecord): void {
    if (balance.asset_id === peggedAsset(this.#pair)?.id) this.#expect({ positions: true, fills: false })
  }

  #expect({ positions, fills }: typeof nothing): void {
    if (this.#isOver) return
    this.#news = { positions: positions || this.#news.positions, fills: fills || this.#news.fills }
    this.#book.readIn(GATHER_MS)
    if (fills) this.#bars.readIn(GATHER_MS)
  }
}

/** Returns undefined for an operation. */
function changedId(item: MarketNews): string | undefined {
  if (typeof item === 'string') return item
  return item && 'id' in item ? item.id : undefined
}

function subscribe<Name extends keyof ChainEvents>(
  event: Name,
  listener: (payload: ChainEvents[Name]) => void,
): () => void {
  EmitterInstance().on(event, listener)
  return () => EmitterInstance().off(event, listener)
}
