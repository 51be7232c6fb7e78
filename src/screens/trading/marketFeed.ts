import { MarketsStore } from '@domain/market/MarketsStore'
import { livePair } from '@domain/market/PairSubscription'
import { isSameMarket, type MarketPair } from '@domain/money/market'
import type { ChartBar, ChartFeed } from '@ui/chart/feed'

/** Returns the prices of the market that `livePair` follows. */
export function marketFeed(pair: MarketPair): ChartFeed {
  /** The bars of this market and width, as far as the store holds them. */
  const held = (width: number): readonly ChartBar[] => {
    const { activeMarket, bucketSize, priceData } = MarketsStore.getState()
    return (activeMarket && isSameMarket(activeMarket, pair) && bucketSize === width && priceData) || []
  }
  return {
    async bars(width) {
      await livePair.changeBucketSize(width)
      return held(width)
    },
    follow(width, onBar) {
      let last = held(width).at(-1)
      return MarketsStore.listen(() => {
        const bars = held(width)
        const newest = bars.at(-1)
        if (!newest || newest === last) return
        const since = last?.time ?? newest.time
        last = newest
        // The previous last bar too: its final trades arrive with the next bar.
        for (const bar of bars) if (bar.time >= since) onBar(bar)
      })
    },
  }
}
