import type { MarketStats } from '@domain/market/marketStats'
import { convertPrice, get_asset_price } from '@domain/money/convert'
import { format_number, trimmedNumber, visibleDecimals } from '@domain/money/formatNumber'
import type { MarketPair } from '@domain/money/market'

/** Returns the latest price, else the last hour's close. Undefined without a trade. */
export function marketPrice(stats: MarketStats, { base, quote }: MarketPair): number | undefined {
  if (stats.latestPrice) return stats.latestPrice
  return stats.close && get_asset_price(stats.close.base.amount, base, stats.close.quote.amount, quote)
}

/** Returns the price by the two assets' exchange rates for fees, or by their price feeds. */
export function referencePrice({ base, quote }: MarketPair): number | undefined {
  const rate = convertPrice(quote, base)
  return rate?.from && rate.to ? get_asset_price(rate.to, base, rate.from, quote) : undefined
}

/** Maximum decimals of prices above 1,000, of those above 10 and of the others. Tiny prices have more. */
export type PriceDecimals = readonly [thousands: number, tens: number, others: number]

export const exchangingDecimals: PriceDecimals = [2, 4, 6]

export function priceFigure(price: number, [thousands, tens, others]: PriceDecimals): string {
  return trimmedNumber(price, visibleDecimals(price, price > 1_000 ? thousands : price > 10 ? tens : others))
}

/** Returns the change of a day, such as "+1.50%". A rise has its "+" only if `plus` is set. */
export function changeFigure(change: string, plus: boolean): string {
  return `${plus && Number(change) > 0 ? '+' : ''}${format_number(change, 2)}%`
}
