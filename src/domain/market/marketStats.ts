import { timeStringToDate } from '@chainlib/chain/chainClock'
import type { MarketBucket, MarketFill, PriceRatio } from '@chainlib/chain/objects'
import { get_asset_price } from '@domain/money/convert'
import type { MarketPair } from '@domain/money/market'
import { priceIn } from './priceBars'

/** A market's last 24 hours. */
export interface MarketStats {
  /** In percent, with two decimals: "-0.50". */
  readonly change: string
  /** In whole units. */
  readonly volumeBase: number
  readonly volumeQuote: number
  /** Closing price of the newest bucket, with the pair's base asset as `base`. Undefined without a trade. */
  readonly close: PriceRatio | undefined
  /** Whole base units for one whole quote unit in the newest fill. */
  readonly latestPrice: number | undefined
}

const DAY = 86_400_000

/** `history`: buckets of an hour each, oldest first, from before the last day on. `fills`: newest first. */
export function marketStats(
  history: readonly MarketBucket[],
  fills: readonly MarketFill[],
  pair: MarketPair,
  now: number,
): MarketStats {
  const start = history.findIndex(({ key }) => timeStringToDate(key.open).getTime() > now - DAY)
  const ofDay = start < 0 ? [] : history.slice(start)
  const last = history.at(-1)
  // The day begins with the price at which the one before it ended.
  const before = history[Math.max(0, start - 1)]
  return {
    change:
      ofDay.length > 0 && before && last
        ? percent(priceIn(before, 'open', pair), priceIn(last, 'close', pair))
        : '0.00',
    volumeBase: volumeOf(pair.base, ofDay),
    volumeQuote: volumeOf(pair.quote, ofDay),
    close: last && closeOf(last, pair),
    latestPrice: fills[0] && priceOfFill(fills[0], pair),
  }
}

function percent(from: number, to: number): string {
  const change = Math.round((10_000 * (to - from)) / from) / 100
  return Number.isFinite(change) ? change.toFixed(2) : '0.00'
}

function volumeOf({ id, precision }: MarketPair['base'], buckets: readonly MarketBucket[]): number {
  const volumes = buckets.map(({ key, base_volume, quote_volume }) =>
    Number(key.base === id ? base_volume : quote_volume),
  )
  return volumes.reduce((sum, volume) => sum + volume, 0) / 10 ** precision
}

function closeOf({ key, close_base, close_quote }: MarketBucket, { base }: MarketPair): PriceRatio | undefined {
  if (Number(close_base) === 0 || Number(close_quote) === 0) return undefined
  const first = { amount: close_base, asset_id: key.base }
  const second = { amount: close_quote, asset_id: key.quote }
  return key.base === base.id ? { base: first, quote: second } : { base: second, quote: first }
}

function priceOfFill({ op: { pays, receives } }: MarketFill, { base, quote }: MarketPair): number {
  const [paid, bought] = pays.asset_id === base.id ? [pays, receives] : [receives, pays]
  return get_asset_price(paid.amount, base, bought.amount, quote)
}
