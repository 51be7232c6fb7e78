import { type ChainNode, ConnectionError, chainNode, type MarketNews, requireNode } from '@chainlib/chain/ChainNode'
import { type ChainEvents, EmitterInstance } from '@chainlib/chain/events'
import type { SettleOrderRecord } from '@chainlib/chain/objects'
import { ChainTypes } from '@chainlib/serializer/ChainTypes'
import { withTimeout } from '@chainlib/withTimeout'
import { type MarketPair, peggedAsset } from '@domain/money/market'
import { fetchPair, type MarketUpdate, type Parts } from './fetchPair'
import { MarketsActions } from './MarketsActions'
import { MarketsStore } from './MarketsStore'

/** Notices arrive in bursts. Wait this long after the first one before reading. */
const GATHER_MS = 500
const RETRY_MS = 5_000
/** Timeout of each answer of the node. After it the market is read again. */
const TIMEOUT_MS = 10_000
const FILL_ORDER = ChainTypes.operations.number('fill_order')

/**
 * Keeps the store up to date with one market, until it is ended. Reads one at a time, so that no answer overwrites a
 * newer one.
 */
export class PairSession {
  readonly #pair: MarketPair
  /** The connection that has the subscription. */
  #node: ChainNode | undefined
  #isOver = false
  #isReading = false
  /** Something may have been missed, so everything is read. */
  #isBehind = true
  /** What has changed besides the limit orders. Undefined: nothing has changed. */
  #news: Pick<Parts, 'positions' | 'fills'> | undefined
  #next: ReturnType<typeof setTimeout> | undefined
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
    clearTimeout(this.#next)
    for (const unsubscribe of this.#subscriptions) unsubscribe()
    // Subscriptions end with their connection.
    if (!this.#node || this.#node !== chainNode()) return
    const { base, quote } = this.#pair
    try {
      await orTimeout(this.#node.db_api().exec('unsubscribe_from_market', [this.#onNotice, quote.id, base.id]))
    } catch (error) {
      console.error('The market could not be left', error)
    }
  }

  /** There is a new connection. */
  renew(): void {
    if (this.#node === chainNode() && !this.#isBehind) return
    this.#isBehind = true
    this.readNow()
  }

  /** Starts a read, unless one is running: that one is followed by another if anything has changed. */
  readNow(): void {
    clearTimeout(this.#next)
    this.#next = undefined
    if (!this.#isReading && !this.#isOver) void this.#read()
  }

  #readIn(ms: number): void {
    if (!this.#isReading) this.#next ??= setTimeout(() => this.readNow(), ms)
  }

  async #read(): Promise<void> {
    this.#isReading = true
    try {
      const [, update] = await Promise.all([this.#subscribe(), orTimeout(this.#fetch())])
      if (this.#isOver) return
      MarketsActions.updateMarket(update)
      this.#isBehind = false
    } catch (error) {
      if (this.#isOver) return
      console.error('The market could not be read', error)
      this.#isBehind = true
    }
    this.#isReading = false
    if (this.#isBehind) this.#readIn(RETRY_MS)
    // The width of the bars has changed since the request.
    else if (!MarketsStore.getState().priceData) this.readNow()
    else if (this.#news) this.#readIn(GATHER_MS)
  }

  async #subscribe(): Promise<void> {
    const node = requireNode()
    if (node === this.#node) return
    this.#node = node
    const { base, quote } = this.#pair
    try {
      await orTimeout(node.db_api().exec('subscribe_to_market', [this.#onNotice, base.id, quote.id]))
    } catch (error) {
      this.#node = undefined
      throw error
    }
  }

  #fetch(): Promise<MarketUpdate> {
    const { positions = false, fills = false } = this.#news ?? {}
    this.#news = undefined
    const { bucketSize, priceData } = MarketsStore.getState()
    if (this.#isBehind) {
      return fetchPair(this.#pair, 50, { positions: true, fills: true, windows: 3, sizes: true, bucketSize })
    }
    const windows = priceData ? (fills ? 1 : 0) : 3
    return fetchPair(this.#pair, 30, { positions, fills, windows, sizes: false, bucketSize })
  }

  readonly #onNotice = (groups: readonly (readonly MarketNews[])[]): void => {
    const others = groups.flat().filter(item => typeof item !== 'string' || !item.startsWith('1.7.'))
    this.#expect({
      positions: others.length > 0,
      fills: others.some(item => typeof item !== 'string' && item[0][0] === FILL_ORDER),
    })
  }

  #onSettlement({ balance }: SettleOrderRecord): void {
    if (balance.asset_id === peggedAsset(this.#pair)?.id) this.#expect({ positions: true, fills: false })
  }

  #expect({ positions, fills }: Pick<Parts, 'positions' | 'fills'>): void {
    if (this.#isOver) return
    this.#news = { positions: positions || !!this.#news?.positions, fills: fills || !!this.#news?.fills }
    this.#readIn(GATHER_MS)
  }
}

function orTimeout<Result>(answer: Promise<Result>): Promise<Result> {
  return withTimeout(answer, TIMEOUT_MS, new ConnectionError('The node does not answer'))
}

function subscribe<Name extends keyof ChainEvents>(
  event: Name,
  listener: (payload: ChainEvents[Name]) => void,
): () => void {
  EmitterInstance().on(event, listener)
  return () => EmitterInstance().off(event, listener)
}
