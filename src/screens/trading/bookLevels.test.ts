import { type BookRow, orderBook } from '@domain/market/orderBook'
import { LimitOrder } from '@domain/money/orders/LimitOrder'
import { expect, test } from 'vitest'
import { dealLevels, decimalsOf, nearestOrders } from './bookLevels'

const [base, quote] = ['1.3.4', '1.3.9']
const assets = { [base]: { precision: 8 }, [quote]: { precision: 4 } }

/** An order for whole quote units. */
function order(side: 'bid' | 'ask', price: number, amount = 1, id = `1.7.${side}${price}`): LimitOrder {
  const paid = { amount: Math.round(price * amount * 1e8), asset_id: base }
  const traded = { amount: amount * 1e4, asset_id: quote }
  const sell_price = side === 'bid' ? { base: paid, quote: traded } : { base: traded, quote: paid }
  const record = {
    id,
    seller: '1.2.5',
    expiration: '2031-01-01T00:00:00',
    for_sale: sell_price.base.amount,
    sell_price,
  }
  return new LimitOrder(record, assets, quote)
}
const bids = (...prices: number[]) =>
  orderBook(
    prices.map(price => order('bid', price)),
    [],
  ).combinedBids
const asks = (...prices: number[]) =>
  orderBook(
    prices.map(price => order('ask', price)),
    [],
  ).combinedAsks
const shown = (rows: readonly BookRow[], decimals = 5) =>
  dealLevels(rows, decimals).map(({ rank, order, amount }) => [rank, order.getPrice(), amount])

test.each([
  [94_318.46, 5],
  [0.21443, 5],
  [0.01, 5],
  [0.00999, 6],
  [0.000227, 7],
  [0.0000022, 8],
  [0.0000000891, 10],
  [0, 5],
])('a best price of %d shows %d decimals', (price, decimals) => expect(decimalsOf(price)).toBe(decimals))

test('a level sums the orders that show the same price, and has the best one', () => {
  expect(shown(asks(0.123451, 0.123449, 0.12346))).toEqual([
    [1, 0.123449, 2],
    [2, 0.12346, 1],
  ])
  expect(shown(bids(0.123451, 0.123449, 0.12344))).toEqual([
    [1, 0.123451, 2],
    [2, 0.12344, 1],
  ])
  expect(shown(bids(0.00000222, 0.00000221), 8)).toHaveLength(2)
  const tiny = [0.0000000891, 0.0000000872].map(price => order('ask', price, 10 ** 6))
  expect(shown(orderBook(tiny, []).combinedAsks, 10)).toHaveLength(2)
  expect(shown([])).toEqual([])
})

test('prices five times worse than the best are the last ones', () => {
  expect(shown(bids(1, 0.2, 0.19999)).map(([, price]) => price)).toEqual([1, 0.2])
  expect(shown(asks(1, 5, 5.00001)).map(([, price]) => price)).toEqual([1, 5])
  expect(nearestOrders(asks(1, 5, 5.00001)).map(({ order }) => order.getPrice())).toEqual([1, 5])
  expect(nearestOrders(bids(9, 8, 7, 6, 5, 4, 3)).map(({ order }) => order.getPrice())).toEqual([9, 8, 7, 6, 5, 4])
})
