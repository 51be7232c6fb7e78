import type { PriceRatio } from '@chainlib/chain/objects'
import type { Precisions } from '@domain/money/Asset'
import { FeedPrice } from '@domain/money/FeedPrice'
import { type MarketPair, peggedAsset } from '@domain/money/market'

/** The values from which the calls and settlements of a pegged market are computed. */
export interface PriceFeed {
  readonly price: FeedPrice
  readonly isPredictionMarket: boolean
  readonly force_settlement_offset_percent: number
}

export function precisionsOf({ base, quote }: MarketPair): Precisions {
  return { [base.id]: base, [quote.id]: quote }
}

/** Undefined for a market without a pegged asset, and without a published price. */
export function priceFeed(pair: MarketPair): PriceFeed | undefined {
  const data = peggedAsset(pair)?.bitasset
  if (!data?.current_feed) return undefined
  const { settlement_price, maximum_short_squeeze_ratio } = data.current_feed
  const isPredictionMarket = data.is_prediction_market
  // The chain writes "no price" as one of an asset against itself.
  const hasPrice = settlement_price.base.asset_id !== settlement_price.quote.asset_id
  if (!hasPrice && !isPredictionMarket) return undefined
  try {
    const price = new FeedPrice({
      priceObject: hasPrice ? settlement_price : evenPrice(pair),
      sqr: hasPrice ? maximum_short_squeeze_ratio : 1000,
      market_base: pair.quote.id,
      assets: precisionsOf(pair),
    })
    return {
      price,
      isPredictionMarket,
      force_settlement_offset_percent: Number(data.options['force_settlement_offset_percent'] ?? 0),
    }
  } catch (error) {
    console.warn(`${pair.quote.symbol}_${pair.base.symbol} does not have a properly configured feed price`, error)
    return undefined
  }
}

/** Returns a price of 1: an asset of a prediction market is backed by the same amount of collateral. */
function evenPrice({ base, quote }: MarketPair): PriceRatio {
  return { base: { amount: 1, asset_id: quote.id }, quote: { amount: 1, asset_id: base.id } }
}
