import type { CallOrderObject, LimitOrderObject } from '@chainlib/chain/objects'
import { FeedPrice } from '@domain/money/FeedPrice'
import { CallOrder } from '@domain/money/orders/CallOrder'
import { LimitOrder } from '@domain/money/orders/LimitOrder'
import { SettleOrder } from '@domain/money/orders/SettleOrder'
import { describe, expect, test } from 'vitest'
import { depthChart } from './depthChart'
import { emptyBook, type OrderBook, orderBook } from './orderBook'

const [base, quote] = ['1.3.0', '1.3.113']
const assets = { [base]: { precision: 2 }, [quote]: { precision: 1 } }
const expiration = '2030-01-01T00:00:00'

/** Whole units: 10 of the quote asset at 2 each. */
type Offer = readonly [side: 'bid' | 'ask', amount: number, price: number, id?: number]

function offers(...list: readonly Offer[]): LimitOrder[] {
  return list.map(([side, amount, price, id], place) => {
    const wanted = { amount: amount * 10, asset_id: quote }
    const paid = { amount: Math.round(amount * price * 100), asset_id: base }
    const sell_price = side === 'ask' ? { base: wanted, quote: paid } : { base: paid, quote: wanted }
    const record: LimitOrderObject = {
      id: `1.7.${id ?? place}`,
      seller: '1.2.5',
      for_sale: sell_price.base.amount,
      sell_price,
      expiration,
    }
    return new LimitOrder(record, assets, quote)
  })
}

/** `pegged`: the asset that is owed. Its feed is 4 of the base asset for one of the quote asset. */
function positions(pegged: string, ...list: readonly (readonly [debt: number, collateral: number])[]): CallOrder[] {
  const [owed, pledged] = pegged === quote ? [quote, base] : [base, quote]
  return list.map(([debt, collateral], place) => {
    const record: CallOrderObject = {
      id: `1.8.${place}`,
      borrower: '1.2.5',
      debt,
      collateral,
      call_price: { base: { amount: collateral, asset_id: pledged }, quote: { amount: debt, asset_id: owed } },
    }
    return new CallOrder(record, assets, quote, feedOf(pegged))
  })
}

function feedOf(pegged: string): FeedPrice {
  const [one, four] = [
    { amount: 10, asset_id: quote },
    { amount: 400, asset_id: base },
  ]
  const priceObject = pegged === quote ? { base: one, quote: four } : { base: four, quote: one }
  return new FeedPrice({ priceObject, market_base: quote, sqr: 1000, assets })
}

const rows = ({ combinedBids, combinedAsks }: OrderBook) =>
  [combinedBids, combinedAsks].map(side =>
    side.map(({ order, totalForSale, totalToReceive }) => [
      order.getPrice(),
      order.amountForSale().getAmount({ real: true }),
      totalForSale.getAmount({ real: true }),
      totalToReceive.getAmount({ real: true }),
    ]),
  )

describe('the book', () => {
  test('has one row for each price, the best ones first, with totals from there', () => {
    const book = orderBook(offers(['bid', 5, 0.9], ['ask', 1, 3], ['bid', 10, 1], ['ask', 4, 2], ['bid', 5, 1]), [])
    expect(rows(book)).toEqual([
      [
        [1, 15, 15, 15],
        [0.9, 4.5, 19.5, 20],
      ],
      [
        [2, 4, 4, 8],
        [3, 1, 5, 11],
      ],
    ])
    expect([book.highestBid.getPrice(), book.lowestAsk.getPrice()]).toEqual([1, 2])
  })

  test('has a row for each tiny price, and one for prices that differ by rounding alone', () => {
    const ask = (id: number, sold: number, wanted: number) => {
      const sell_price = { base: { amount: sold, asset_id: quote }, quote: { amount: wanted, asset_id: base } }
      const record = { id: `1.7.${id}`, seller: '1.2.5', for_sale: sold, sell_price, expiration }
      return new LimitOrder(record, assets, quote)
    }
    const tiny = [ask(1, 10 ** 12, 872), ask(2, 10 ** 12, 891), ask(3, 10 ** 12 + 1, 872)]
    expect(orderBook(tiny, []).combinedAsks.map(({ price, order }) => [price, order.amountForSale().amount])).toEqual([
      [8.72e-11, 2 * 10 ** 12 + 1],
      [8.91e-11, 10 ** 12],
    ])
  })

  test('has no best price on an empty side', () => {
    const { highestBid, lowestAsk } = orderBook([], [])
    expect([highestBid.getPrice(), lowestAsk.getPrice()]).toEqual([0, 0])
  })

  test.each([
    [quote, [[4, 12, 12, 3]], []],
    [base, [], [[4, 7.5, 7.5, 30]]],
  ])('shows all called positions that owe %s as one offer on their side', (pegged, bids, asks) => {
    const owed = pegged === quote ? [10, 20] : [1000, 2000]
    const called = positions(pegged, [owed[0] ?? 0, 600], [owed[1] ?? 0, 900])
    expect(rows(orderBook([], called))).toEqual([bids, asks])
  })

  test('keeps every row that did not change, and every side', () => {
    const far: Offer = ['ask', 1, 3, 1]
    const bid: Offer = ['bid', 5, 1, 2]
    const previous = orderBook(offers(['ask', 4, 2, 3], ['ask', 1, 2, 4], far, bid), [])
    const more = orderBook(offers(['ask', 1, 4, 5], ['ask', 4, 2, 3], ['ask', 1, 2, 4], far, bid), [], previous)
    expect(more.combinedBids).toBe(previous.combinedBids)
    expect(more.combinedAsks.slice(0, 2).every((row, place) => row === previous.combinedAsks[place])).toBe(true)

    const filled = orderBook(offers(['ask', 3, 2, 3], far, bid), [], previous)
    expect(filled.combinedAsks[0]).not.toBe(previous.combinedAsks[0])
    expect(filled.combinedAsks[1]?.order).toBe(previous.combinedAsks[1]?.order)
    expect(filled.combinedAsks[1]?.totalForSale.getAmount({ real: true })).toBe(4)
  })
})

describe('the depth chart', () => {
  const totals = { bid: 0, ask: 0, call: 0 }
  const settle = (asset_id: string, feed: FeedPrice) =>
    [10, 20].map(amount => {
      const record = { id: '1.4.1', owner: '1.2.5', balance: { amount, asset_id }, settlement_date: expiration }
      return new SettleOrder(record, assets, quote, feed, { force_settlement_offset_percent: 0 })
    })

  test.each([
    ['nothing', emptyBook, {}],
    [
      'one ask',
      orderBook(offers(['ask', 6, 2]), []),
      {
        flatAsks: [
          [2, 6],
          [3, 6],
          [4.5, 6],
        ],
        totals: { ...totals, ask: 6 },
      },
    ],
    [
      'one bid',
      orderBook(offers(['bid', 6, 2]), []),
      {
        flatBids: [
          [0, 6],
          [0, 6],
          [2, 6],
        ],
        totals: { ...totals, bid: 12 },
      },
    ],
    [
      'two bids',
      orderBook(offers(['bid', 10, 1], ['bid', 5, 0.9]), []),
      {
        flatBids: [
          [0, 15],
          [0.9, 15],
          [1, 10],
        ],
        totals: { ...totals, bid: 14.5 },
      },
    ],
    [
      'called positions among the bids',
      orderBook([], positions(quote, [10, 600], [20, 900])),
      {
        flatCalls: [
          [0, 3],
          [0, 3],
          [4, 3],
        ],
        totals: { bid: 12, ask: 0, call: 12 },
      },
    ],
    [
      'called positions among the asks',
      orderBook(offers(['ask', 2, 8], ['ask', 2, 6]), positions(base, [1000, 600])),
      {
        flatAsks: [
          [6, 2],
          [8, 4],
          [12, 4],
        ],
        flatCalls: [
          [4, 2.5],
          [6, 2.5],
          [12, 2.5],
        ],
        totals: { bid: 0, ask: 6.5, call: 2.5 },
      },
    ],
  ])('of %s', (_, book, lines) => {
    const nothing = { flatBids: [], flatAsks: [], flatCalls: [], flatSettles: [], totals }
    expect(depthChart(book, [])).toEqual({ ...nothing, ...lines })
  })

  test('draws all settlements at the feed price', () => {
    const asks = orderBook(offers(['ask', 2, 6]), [])
    const line = (book: OrderBook, pegged: string) => depthChart(book, settle(pegged, feedOf(pegged))).flatSettles
    expect(line(asks, quote)).toEqual([
      [4, 3],
      [13.5, 3],
    ])
    expect(line(emptyBook, quote)).toEqual([
      [4, 3],
      [6, 3],
    ])
    expect(line(asks, base)).toEqual([
      [0, 0.2],
      [4, 0.2],
    ])
  })
})
