import { timeStringToDate } from '@chainlib/chain/chainClock'
import type { MarketBucket } from '@chainlib/chain/objects'
import { get_asset_price } from '@domain/money/convert'
import type { MarketPair } from '@domain/money/market'
import type { ChartBar } from '@ui/chart/feed'

/** With this many bars or more, gaps are not filled. */
const BUSY = 200

/** Returns the buckets of both lists, oldest first. A bucket that is in both is taken from `newer`. */
export function mergeBuckets(held: readonly MarketBucket[], newer: readonly MarketBucket[]): readonly MarketBucket[] {
  return [...new Map([...held, ...newer].map(bucket => [bucket.key.open, bucket])).values()]
}

/**
 * Returns the bars of a chart. Prices count the base asset for one of the quote asset, volumes whole units of the quote asset.
 * `seconds`: the width of a bar.
 */
export function priceBars(
  buckets: readonly MarketBucket[],
  pair: MarketPair,
  seconds: number,
  now: number,
): readonly ChartBar[] {
  const bars = buckets.map(bucket => toBar(bucket, pair))
  return bars.length < BUSY ? fillGaps(bars, seconds * 1000, now) : bars
}

const amounts = {
  open: ['open_base', 'open_quote'],
  high: ['high_base', 'high_quote'],
  low: ['low_base', 'low_quote'],
  close: ['close_base', 'close_quote'],
} as const

/** Returns a price of the bucket: whole base units for one quote unit of the pair, in whichever order the bucket has them. */
export function priceIn(bucket: MarketBucket, point: keyof typeof amounts, { base, quote }: MarketPair): number {
  const [first, second] = amounts[point]
  return bucket.key.quote === quote.id
    ? get_asset_price(bucket[first], base, bucket[second], quote)
    : get_asset_price(bucket[second], base, bucket[first], quote)
}

function toBar(bucket: MarketBucket, pair: MarketPair): ChartBar {
  const isStraight = bucket.key.quote === pair.quote.id
  const opened = priceIn(bucket, 'open', pair)
  const closed = priceIn(bucket, 'close', pair)
  // Amounts of a few smallest units give prices of 0, of infinity, and far from the market.
  const close = isPrice(closed) ? closed : opened
  const open = isPrice(opened) ? opened : close
  const middle = (open + close) / 2
  const top = priceIn(bucket, isStraight ? 'high' : 'low', pair)
  const bottom = priceIn(bucket, isStraight ? 'low' : 'high', pair)
  return {
    time: timeStringToDate(bucket.key.open).getTime(),
    open,
    high: isPrice(top) && top <= middle * 1.3 ? top : Math.max(open, close),
    low: isPrice(bottom) && bottom >= middle * 0.7 ? bottom : Math.min(open, close),
    close,
    volume: Number(isStraight ? bucket.quote_volume : bucket.base_volume) / 10 ** pair.quote.precision,
  }
}

function isPrice(price: number): boolean {
  return Number.isFinite(price) && price !== 0
}

/** Adds the bars of periods without a trade, for which the node has no bucket. */
function fillGaps(bars: readonly ChartBar[], width: number, now: number): readonly ChartBar[] {
  const filled: ChartBar[] = []
  const fillBefore = (end: number) => {
    for (let last = filled.at(-1); last && last.time + width < end; last = filled.at(-1)) {
      const { time, close } = last
      filled.push({ time: time + width, open: close, high: close, low: close, close, volume: 0 })
    }
  }
  for (const bar of bars) {
    fillBefore(bar.time)
    filled.push(bar)
  }
  // Bars begin at whole seconds: this one may begin now.
  fillBefore(now + 1)
  return filled
}
