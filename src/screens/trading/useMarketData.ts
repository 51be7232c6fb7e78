import { useStore } from '@core/useStore'
import { type MarketsState, MarketsStore } from '@domain/market/MarketsStore'
import { isSameMarket, type MarketPair } from '@domain/money/market'

/**
 * Returns live data of this market. Undefined until all of it has been read, also while the store still holds another
 * market. `pick` must not create objects.
 */
export function useMarketData<T>(pair: MarketPair, pick: (state: MarketsState) => T): T | undefined {
  return useStore(MarketsStore, state => {
    const { activeMarket, marketReady } = state
    return marketReady && activeMarket && isSameMarket(activeMarket, pair) ? pick(state) : undefined
  })
}
