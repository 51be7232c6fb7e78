import type { BookRow, OrderBook } from '@domain/market/orderBook'
import type { Asset } from '@domain/money/Asset'
import { visibleDecimals } from '@domain/money/formatNumber'
import type { BookOrder } from '@domain/money/orders/BookOrder'

/** Maximum decimals of the prices in the book, unless they would show fewer than three significant digits. */
const PRICE_DECIMALS = 8
/** Orders are not shown if their price is worse than the best one by this factor. */
const WORST_RATIO = 5
const NEAREST = 6

/** One price of the newer book, rounded to the decimals that it shows. */
export interface BookLevel {
  /** Place of the level in its side: 1 is next to the other side. */
  readonly rank: number
  /** Best order of the level. */
  readonly order: BookOrder
  readonly price: number
  /** Sum of the level's orders, in whole quote units. */
  readonly amount: number
}

/** Returns the decimals that show four significant digits of the price, or three if that takes more than 8. At least `minimum`. */
export function decimalsOf(price: number, minimum = 5): number {
  const decimals = visibleDecimals(price, 0)
  return Math.max(minimum, decimals, Math.min(decimals + 1, PRICE_DECIMALS))
}

/** Returns the decimals of all prices of a book. The best one decides. */
export function bookDecimals({ combinedBids: [bid], combinedAsks: [ask] }: OrderBook, minimum?: number): number {
  return decimalsOf((bid ?? ask)?.price ?? 0, minimum)
}

/** Returns one side of the newer book, the best level first. */
export function dealLevels(rows: readonly BookRow[], decimals: number): readonly BookLevel[] {
  const levels = new Map<number, { order: BookOrder; price: number; amount: Asset }>()
  for (const { order, price } of rows) {
    const shown = roundedPrice(price, decimals)
    const level = levels.get(shown)
    const amount = quoteAmount(order)
    levels.set(shown, level ? { ...level, amount: level.amount.plus(amount) } : { order, price, amount })
  }
  const [best = 0] = levels.keys()
  return [...levels]
    .filter(([shown]) => isNear(shown, best))
    .map(([, { amount, ...level }], index) => ({ rank: index + 1, ...level, amount: amount.getAmount({ real: true }) }))
}

/** Returns the rows of a side that the older book shows, the best one first. */
export function nearestOrders(rows: readonly BookRow[]): readonly BookRow[] {
  const best = rows[0]?.price ?? 0
  return rows.filter(({ price }) => isNear(price, best)).slice(0, NEAREST)
}

/** Returns what is offered or wanted in the market's quote asset. */
function quoteAmount(order: BookOrder): Asset {
  return order.isBid() ? order.amountToReceive() : order.amountForSale()
}

/** Returns the price in units of the last decimal, so that equal prices are equal numbers. Halves are rounded up. */
function roundedPrice(price: number, decimals: number): number {
  const places = Math.max(PRICE_DECIMALS, decimals)
  const step = 10 ** (places - decimals)
  return Math.floor((Math.round(price * 10 ** places) + step / 2) / step)
}

function isNear(price: number, best: number): boolean {
  return price * WORST_RATIO >= best && price <= best * WORST_RATIO
}
