import type { AssetAmount, NodeAmount } from '@chainlib/chain/objects'
import { chainTime, nodeAmount } from '../amounts.ts'
import type { Market } from './markets.ts'
import type { Trade } from './Trades.ts'

/** Widths in seconds. */
export const bucketSizes = [300, 3_600, 14_400, 86_400]
const maxBuckets = 200

interface Amounts {
  readonly base: NodeAmount
  readonly quote: NodeAmount
}

interface Bucket {
  readonly open: Amounts
  high: Amounts
  low: Amounts
  close: Amounts
  baseVolume: bigint
  quoteVolume: bigint
}

/** Sums up trades in buckets. Periods without trades have none. Returns the oldest ones if there are too many. */
export function bucketsOf(trades: readonly Trade[], market: Market, seconds: number, from: number, to: number) {
  if (!bucketSizes.includes(seconds)) return []
  const [base, quote] = market
  const buckets = new Map<number, Bucket>()
  for (const { time, taker } of trades) {
    const start = Math.floor(time / 1_000 / seconds) * seconds * 1_000
    if (start < from || start > to) continue
    const sides = [taker.pays, taker.receives]
    const amounts = { base: amountOf(sides, base), quote: amountOf(sides, quote) }
    const bucket = buckets.get(start)
    if (!bucket) {
      if (buckets.size === maxBuckets) break
      const volumes = { baseVolume: BigInt(amounts.base), quoteVolume: BigInt(amounts.quote) }
      buckets.set(start, { open: amounts, high: amounts, low: amounts, close: amounts, ...volumes })
      continue
    }
    if (priceOf(amounts) > priceOf(bucket.high)) bucket.high = amounts
    if (priceOf(amounts) < priceOf(bucket.low)) bucket.low = amounts
    bucket.close = amounts
    bucket.baseVolume += BigInt(amounts.base)
    bucket.quoteVolume += BigInt(amounts.quote)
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

function priceOf({ base, quote }: Amounts): number {
  return Number(base) / Number(quote)
}
