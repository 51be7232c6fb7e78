import type { AssetAmount, NodeAmount } from '@chainlib/chain/objects'
import { chainTime, nodeAmount } from '../amounts.ts'
import type { Market } from './markets.ts'
import type { Trade } from './Trades.ts'

/** The widths in seconds that the node keeps. */
export const bucketSizes = [300, 3_600, 14_400, 86_400]
const mostBuckets = 200

interface Deal {
  readonly base: NodeAmount
  readonly quote: NodeAmount
}

interface Bucket {
  readonly open: Deal
  high: Deal
  low: Deal
  close: Deal
  baseVolume: bigint
  quoteVolume: bigint
}

/** Only spans with trades get a bucket. Of too many the oldest are answered. */
export function bucketsOf(trades: readonly Trade[], market: Market, seconds: number, from: number, to: number) {
  if (!bucketSizes.includes(seconds)) return []
  const [base, quote] = market
  const buckets = new Map<number, Bucket>()
  for (const { time, taker } of trades) {
    const start = Math.floor(time / 1_000 / seconds) * seconds * 1_000
    if (start < from || start > to) continue
    const sides = [taker.pays, taker.receives]
    const deal = { base: amountOf(sides, base), quote: amountOf(sides, quote) }
    const bucket = buckets.get(start)
    if (!bucket) {
      if (buckets.size === mostBuckets) break
      const volumes = { baseVolume: BigInt(deal.base), quoteVolume: BigInt(deal.quote) }
      buckets.set(start, { open: deal, high: deal, low: deal, close: deal, ...volumes })
      continue
    }
    if (priceOf(deal) > priceOf(bucket.high)) bucket.high = deal
    if (priceOf(deal) < priceOf(bucket.low)) bucket.low = deal
    bucket.close = deal
    bucket.baseVolume += BigInt(deal.base)
    bucket.quoteVolume += BigInt(deal.quote)
  }
  return [...buckets].map(([start, { open, high, low, close, baseVolume, quoteVolume }]) => ({
    id: `5.1.${start / 1_000 / seconds}`,
    key: { base, quote, seconds, open: chainTime(start) },
    high_base: high.base,
    high_quote: high.quote,
    low_base: low.base,
    low_quote: low.quote,
    open_base: open.base,
    open_quote: open.quote,
    close_base: close.base,
    close_quote: close.quote,
    base_volume: nodeAmount(baseVolume),
    quote_volume: nodeAmount(quoteVolume),
  }))
}

function amountOf(sides: readonly AssetAmount[], asset: string): NodeAmount {
  return sides.find(({ asset_id }) => asset_id === asset)?.amount ?? 0
}

function priceOf({ base, quote }: Deal): number {
  return Number(base) / Number(quote)
}
