import type { Asset } from '@domain/money/Asset'
import { type DepthPoint, flatten_orderbookchart_highcharts } from '@domain/money/market'
import type { BookOrder } from '@domain/money/orders/BookOrder'
import type { SettleOrder } from '@domain/money/orders/SettleOrder'
import type { OrderBook } from './orderBook'

/** The lines of a depth chart: points by rising price, with amounts in whole units of the quote asset. */
export interface DepthChart {
  readonly flatBids: readonly DepthPoint[]
  readonly flatAsks: readonly DepthPoint[]
  readonly flatCalls: readonly DepthPoint[]
  readonly flatSettles: readonly DepthPoint[]
  /** Amounts for sale, in whole units of the asset sold: the base asset for bids, the quote asset for asks. */
  readonly totals: { readonly bid: number; readonly ask: number; readonly call: number }
}

/** The price at which a line ends, as a multiple of its last order's price. */
const BEYOND = 1.5

export function depthChart(
  { combinedBids, combinedAsks }: Pick<OrderBook, 'combinedBids' | 'combinedAsks'>,
  settleOrders: readonly SettleOrder[],
): DepthChart {
  const rising = [...[...combinedBids].reverse(), ...combinedAsks].map(({ order }) => order)
  const limits = rising.filter(order => !order.isCall())
  const calls = rising.filter(order => order.isCall())
  const isBid = (order: BookOrder) => order.isBid()
  const isAsk = (order: BookOrder) => !order.isBid()

  const flatAsks = extend(flatten_orderbookchart_highcharts(limits.filter(isAsk).map(pointOf), 'asks'))
  const end = flatAsks.at(-1)?.[0]
  return {
    flatBids: fromZero(flatten_orderbookchart_highcharts(limits.filter(isBid).map(pointOf), 'bids')),
    flatAsks,
    flatCalls: [
      ...fromZero(flatten_orderbookchart_highcharts(calls.filter(isBid).map(pointOf), 'bids')),
      ...upTo(end, flatten_orderbookchart_highcharts(calls.filter(isAsk).map(pointOf), 'asks')),
    ],
    flatSettles: settleLine(settleOrders, end),
    totals: {
      bid: sum(rising.filter(isBid).map(order => order.amountForSale())),
      ask: sum(rising.filter(isAsk).map(order => order.amountForSale())),
      call: sum(calls.map(order => order.amountForSale())),
    },
  }
}

function pointOf(order: BookOrder): DepthPoint {
  return [order.getPrice(), real(quoteAmount(order))]
}

function quoteAmount(order: BookOrder): Asset {
  return order.isBid() ? order.amountToReceive() : order.amountForSale()
}

function real(amount: Asset): number {
  return amount.getAmount({ real: true })
}

function sum(amounts: readonly Asset[]): number {
  return amounts.reduce((total, amount) => total + real(amount), 0)
}

function fromZero(line: readonly DepthPoint[]): readonly DepthPoint[] {
  const [first] = line
  return first ? [[0, first[1]], ...line] : []
}

function extend(line: readonly DepthPoint[]): readonly DepthPoint[] {
  const last = line.at(-1)
  return last ? [...line, [last[0] * BEYOND, last[1]]] : []
}

function upTo(end: number | undefined, line: readonly DepthPoint[]): readonly DepthPoint[] {
  const last = line.at(-1)
  return last && end !== undefined && last[0] < end ? [...line, [end, last[1]]] : line
}

/** Returns the line of the settlement requests, which all have the feed price. */
function settleLine(orders: readonly SettleOrder[], end: number | undefined): readonly DepthPoint[] {
  const [first] = orders
  if (!first) return []
  const point: DepthPoint = [first.getPrice(), sum(orders.map(quoteAmount))]
  if (first.isBid()) return fromZero([point])
  return end === undefined ? extend([point]) : [point, [end, point[1]]]
}
