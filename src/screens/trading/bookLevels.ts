import type { BookRow, OrderBook } from '@domain/market/orderBook'
import type { Asset } from '@domain/money/Asset'
import { fromChainAmount, powerOfTen } from '@domain/money/decimal'
import type { BookOrder } from '@domain/money/orders/BookOrder'

/** Maximum decimals of the prices in the book. */
const PRICE_DECIMALS = 8
const SIGNIFICANT_DIGITS = 4
/** Orders are not shown if their price is worse than the best one by this factor. */
const WORST_RATIO = 5
const NEAREST = 6

/** One price of the newer book, rounded to the decimals that it shows. */
export interface BookLevel {
  /** Place of the level in its side: 1 is next to the other side. */
  readonly rank: number
  /** Best order of the level. */
  readonly order: BookOrder
  /** Sum of the level's orders, in whole quote units. */
  readonly amount: number
}

/** Returns the decimals that show four significant digits of the price: at least `minimum`, at most 8. */
export function decimalsOf(price: number, minimum = 5): number {
  const exponent = Number(price.toExponential().split('e')[1])
  return Math.min(Math.max(SIGNIFICANT_DIGITS - 1 - exponent, minimum), PRICE_DECIMALS)
}

/** Returns the decimals of all prices of a book. The best one decides. */
export function bookDecimals({ highestBid, lowestAsk }: OrderBook, minimum?: number): number {
  return decimalsOf(highestBid.getPrice() || lowestAsk.getPrice(), minimum)
}

/** Returns one side of the newer book, the best level first. */
export function dealLevels(rows: readonly BookRow[], decimals: number): readonly BookLevel[] {
  const levels = new Map<number, { order: BookOrder; amount: Asset }>()
  for (const { order } of rows) {
    const price = roundedPrice(order, decimals)
    const level = levels.get(price)
    const amount = quoteAmount(order)
    levels.set(price, level ? { order: level.order, amount: level.amount.plus(amount) } : { order, amount })
  }
  const [best = 0] = levels.keys()
  return [...levels]
    .filter(([price]) => isNear(price, best))
    .map(([, { order, amount }], index) => ({ rank: index + 1, order, amount: amount.getAmount({ real: true }) }))
}

/** Returns the rows of a side that the older book shows, the best one first. */
export function nearestOrders(rows: readonly BookRow[]): readonly BookRow[] {
  const best = rows[0]?.order.getPrice() ?? 0
  return rows.filter(({ order }) => isNear(order.getPrice(), best)).slice(0, NEAREST)
}

/**
 * Returns the price at which a new order matches this one: an ask's price is rounded up, a bid's down. Tiny prices have as
 * many decimals as four significant digits need.
 */
export function priceToMeet(order: BookOrder): string {
  const { base: sold, quote: wanted } = order.sellPrice()
  const [paid, traded] = order.isBid() ? [sold, wanted] : [wanted, sold]
  const whole = BigInt(paid.amount) * powerOfTen(traded.precision)
  const divisor = BigInt(traded.amount) * powerOfTen(paid.precision)
  const zeros = String(divisor).length - String(whole).length
  const decimals = Math.max(PRICE_DECIMALS, zeros + SIGNIFICANT_DIGITS)
  const dividend = whole * powerOfTen(decimals)
  const roundsUp = !order.isBid() && dividend % divisor > 0n
  return fromChainAmount(dividend / divisor + (roundsUp ? 1n : 0n), decimals)
}

/** Returns what is offered or wanted in the market's quote asset. */
function quoteAmount(order: BookOrder): Asset {
  return order.isBid() ? order.amountToReceive() : order.amountForSale()
}

/** Returns the price in units of the last decimal, so that equal prices are equal numbers. Halves are rounded up. */
function roundedPrice(order: BookOrder, decimals: number): number {
  const step = 10 ** (PRICE_DECIMALS - decimals)
  return Math.floor((Math.round(order.getPrice() * 10 ** PRICE_DECIMALS) + step / 2) / step)
}

function isNear(price: number, best: number): boolean {
  return price * WORST_RATIO >= best && price <= best * WORST_RATIO
}
