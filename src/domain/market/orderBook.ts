import type { Asset } from '@domain/money/Asset'
import type { BookOrder } from '@domain/money/orders/BookOrder'
import type { CallOrder } from '@domain/money/orders/CallOrder'
import type { LimitOrder } from '@domain/money/orders/LimitOrder'
import type { Price } from '@domain/money/Price'
import { priceToMeet } from './priceToMeet'

/** One price of the book, with all that is offered at it and at better ones. */
export interface BookRow {
  readonly order: BookOrder
  /** The price that meets all of the row's orders. */
  readonly price: number
  readonly totalForSale: Asset
  readonly totalToReceive: Asset
}

interface BestPrice {
  getPrice(): number
}

export interface OrderBook {
  /** The highest price first. */
  readonly combinedBids: readonly BookRow[]
  /** The lowest price first. */
  readonly combinedAsks: readonly BookRow[]
  /** The price of an empty side is 0. */
  readonly highestBid: BestPrice
  readonly lowestAsk: BestPrice
}

const nullPrice: BestPrice = { getPrice: () => 0 }
export const emptyBook: OrderBook = {
  combinedBids: [],
  combinedAsks: [],
  highestBid: nullPrice,
  lowestAsk: nullPrice,
}

/** Returns limit orders and called positions as one book. Unchanged rows and sides are the objects of the previous book. */
export function orderBook(
  limits: Iterable<LimitOrder>,
  calls: Iterable<CallOrder>,
  previous: OrderBook = emptyBook,
): OrderBook {
  const levels = [...levelsOf(limits), ...levelsOf(calls)].sort((a, b) => a.price - b.price)
  const combinedBids = toRows(levels.filter(({ order }) => order.isBid()).reverse(), previous.combinedBids)
  const combinedAsks = toRows(
    levels.filter(({ order }) => !order.isBid()),
    previous.combinedAsks,
  )
  return {
    combinedBids,
    combinedAsks,
    highestBid: combinedBids[0]?.order ?? nullPrice,
    lowestAsk: combinedAsks[0]?.order ?? nullPrice,
  }
}

type Offer = Pick<BookRow, 'order' | 'price'>

/** Returns one offer for each price of a side. All called positions have the same price. */
function levelsOf(orders: Iterable<BookOrder>): Offer[] {
  const levels = new Map<number, Offer>()
  for (const order of orders) {
    const price = Number(priceToMeet(order))
    // Negative for bids, so that a bid and an ask at one price stay apart.
    const key = order.isBid() ? -price : price
    const level = levels.get(key)
    levels.set(key, { order: level ? new Level(level.order, order) : order, price })
  }
  return [...levels.values()]
}

/** Two offers at the same price, summed up. */
class Level implements BookOrder {
  readonly id: string
  readonly #first: BookOrder
  readonly #forSale: Asset
  readonly #toReceive: Asset

  constructor(first: BookOrder, second: BookOrder) {
    this.id = first.id
    this.#first = first
    // A position buys its whole debt, a limit order sells all that it holds; the other amount follows from the price.
    if (first.isCall()) {
      this.#toReceive = first.amountToReceive().plus(second.amountToReceive())
      this.#forSale = this.#toReceive.times(first.sellPrice(), first.isBid())
    } else {
      this.#forSale = first.amountForSale().plus(second.amountForSale())
      this.#toReceive = this.#forSale.times(first.sellPrice(), first.isBid())
    }
  }

  isBid(): boolean {
    return this.#first.isBid()
  }

  isCall(): boolean {
    return this.#first.isCall()
  }

  getPrice(): number {
    return this.#first.getPrice()
  }

  sellPrice(): Price {
    return this.#first.sellPrice()
  }

  amountForSale(): Asset {
    return this.#forSale
  }

  amountToReceive(): Asset {
    return this.#toReceive
  }

  equals(other: BookOrder): boolean {
    return isSameOffer(this, other)
  }
}

function isSameOffer(a: BookOrder, b: BookOrder): boolean {
  if (a === b) return true
  return a.id === b.id && a.amountForSale().equals(b.amountForSale()) && a.amountToReceive().equals(b.amountToReceive())
}

/** `offers`: the best one first. */
function toRows(offers: readonly Offer[], previous: readonly BookRow[]): readonly BookRow[] {
  const held = new Map(previous.map(row => [row.order.id, row]))
  let above: BookRow | undefined
  const rows = offers.map(({ order: next, price }, index) => {
    const row = held.get(next.id)
    const order = row?.price === price && isSameOffer(row.order, next) ? row.order : next
    // With the same rows before it, its totals are the same.
    if (row?.order === order && row === previous[index] && above === previous[index - 1]) {
      above = row
      return row
    }
    const totalForSale = add(above?.totalForSale, order.amountForSale())
    const totalToReceive = add(above?.totalToReceive, counterValue(order))
    const isSame =
      row?.order === order && row.totalForSale.equals(totalForSale) && row.totalToReceive.equals(totalToReceive)
    above = isSame ? row : { order, price, totalForSale, totalToReceive }
    return above
  })
  return rows.length === previous.length && rows.every((row, index) => row === previous[index]) ? previous : rows
}

function add(total: Asset | undefined, amount: Asset): Asset {
  return total ? total.plus(amount) : amount
}

/**
 * Returns the amounts that a taker of this offer trades: rounded down for a sale to a bid, up for a purchase from an
 * ask.
 */
function counterValue(order: BookOrder): Asset {
  return order.isCall() ? order.amountToReceive() : order.amountForSale().times(order.sellPrice(), !order.isBid())
}
