import { useStore } from '@core/useStore'
import { type LatestTrade, latestTrade } from '@domain/market/latestTrade'
import { isMarketReady, type MarketsState, MarketsStore } from '@domain/market/MarketsStore'
import { isSameMarket, type MarketPair } from '@domain/money/market'

/**
 * Returns live data of this market. Undefined until its orders and trades have been read, also while the store still holds
 * another market. `pick` must not create objects.
 */
export function useMarketData<T>(pair: MarketPair, pick: (state: MarketsState) => T): T | undefined {
  return useStore(MarketsStore, state => (isMarketReady(state, pair) ? pick(state) : undefined))
}

export function useLatestTrade(pair: MarketPair): LatestTrade | undefined {
  const fills = useMarketData(pair, state => state.activeMarketHistory)
  return fills && latestTrade(fills, pair)
}

/** Returns the part of the market whose last read has failed. */
export function useUnreadPart(pair: MarketPair): 'book' | 'bars' | undefined {
  return useStore(MarketsStore, ({ activeMarket, marketReady, priceData, failed }) => {
    if (!activeMarket || !isSameMarket(activeMarket, pair)) return undefined
    if (failed.book && !marketReady) return 'book'
    return failed.bars && !priceData ? 'bars' : undefined
  })
}
