import type { ChainAsset } from '@chainlib/chain/objects'
import { parseObjectId } from '@chainlib/serializer/parseObjectId'

/** A price is an amount of `base` for one unit of `quote`. An order that sells `quote` is an ask. */
export interface MarketPair {
  readonly base: ChainAsset
  readonly quote: ChainAsset
}

/** Whether both have the same base and the same quote. */
export function isSameMarket(a: MarketPair, b: MarketPair): boolean {
  return a.base.id === b.base.id && a.quote.id === b.quote.id
}

/** Whether a market is the wrong way round: prediction markets are quote assets. */
export function isTurned({ base, quote }: MarketPair): boolean {
  return !!base.bitasset?.is_prediction_market && !quote.bitasset?.is_prediction_market
}

/** Returns the name of a market, the same for both orders of its assets: the one with the higher id comes first. */
export function getMarketName({ base, quote }: MarketPair): {
  marketName: string
  first: ChainAsset
  second: ChainAsset
} {
  const [first, second] = instance(quote) > instance(base) ? [quote, base] : [base, quote]
  return { marketName: `${first.symbol}_${second.symbol}`, first, second }
}

function instance(asset: ChainAsset): number {
  return parseObjectId(asset.id)?.instance ?? 0
}

/** Returns the market-issued asset that is backed by the other one, if any. Only such a market has calls and settlements. */
export function peggedAsset({ base, quote }: MarketPair): ChainAsset | undefined {
  if (quote.bitasset?.options?.short_backing_asset === base.id) return quote
  if (base.bitasset?.options?.short_backing_asset === quote.id) return base
  return undefined
}

export type DepthPoint = readonly [price: number, amount: number]

/**
 * Returns one side of a depth chart from points of rising price: each amount is the sum of those up to the spread. A single
 * point gets a second one, or there would be no line.
 */
export function flatten_orderbookchart_highcharts(points: readonly DepthPoint[], side: 'bids' | 'asks'): DepthPoint[] {
  const [only] = points
  if (!only) return []
  if (points.length === 1) return side === 'bids' ? [[0, only[1]], only] : [only, [only[0] * 1.5, only[1]]]
  let total = 0
  const outwards = side === 'bids' ? [...points].reverse() : points
  const line = outwards.map(([price, amount]): DepthPoint => {
    total += amount
    return [price, total]
  })
  return side === 'bids' ? line.reverse() : line
}
