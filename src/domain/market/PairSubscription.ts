import { isSameMarket, type MarketPair } from '@domain/money/market'
import { MarketsActions } from './MarketsActions'
import { MarketsStore } from './MarketsStore'
import { PairSession } from './PairSession'

/** Follows the market on the screen. `MarketsStore` holds its data. */
export class PairSubscription {
  #pair: MarketPair | undefined
  #session: PairSession | undefined
  /** The last caller of `follow`. */
  #follower: object | undefined
  /** Runs in order, so that a market is left before the next one is followed. */
  #steps: Promise<unknown> = Promise.resolve()

  /** Follows this pair instead of any other. Returns a function that ends this, unless another pair is followed by then. */
  follow(pair: MarketPair): () => void {
    const follower = {}
    this.#follower = follower
    if (!this.#pair || !isSameMarket(this.#pair, pair)) this.#switchTo(pair)
    return () =>
      // The next page may follow the same market, and calls `follow` while this one unmounts.
      queueMicrotask(() => {
        if (this.#follower === follower) this.#switchTo(undefined)
      })
  }

  /** Stores the width of a bar and settles when the new bars are there. */
  changeBucketSize(seconds: number): Promise<void> {
    MarketsActions.changeBucketSize(seconds)
    if (!MarketsStore.getState().priceData) this.#session?.readBars()
    return new Promise(resolve => {
      const check = () => {
        const { activeMarket, priceData } = MarketsStore.getState()
        if (activeMarket && !priceData) return
        stop()
        resolve()
      }
      const stop = MarketsStore.listen(check)
      check()
    })
  }

  /** Repeats a read that has failed, without the wait until the next attempt. */
  readAgain(): void {
    MarketsActions.forgetFailures()
    this.#session?.readNow()
  }

  /** Subscribes again, on a new socket. */
  renew(): void {
    this.#steps = this.#steps.then(() => this.#session?.renew())
  }

  #switchTo(pair: MarketPair | undefined): void {
    const left = this.#session?.end()
    const session = pair && new PairSession(pair)
    this.#pair = pair
    this.#session = session
    MarketsActions.switchMarket(pair)
    this.#steps = Promise.all([this.#steps, left]).then(() => session?.begin())
  }
}

export const livePair = new PairSubscription()
MarketsActions.renewSubscription.handlers.add(() => livePair.renew())
