import type { ChainAsset } from '@chainlib/chain/objects'
import type { BarsUpdate } from '@domain/market/fetchBars'
import type { BookUpdate } from '@domain/market/fetchBook'
import { MarketsActions } from '@domain/market/MarketsActions'
import { MarketsStore } from '@domain/market/MarketsStore'
import { beforeAll, bench, describe, expect } from 'vitest'

const base = { id: '1.3.4344', symbol: 'ZORB.USDT', precision: 6 } as ChainAsset
const quote = { id: '1.3.4360', symbol: 'ZORB.BTC', precision: 8 } as ChainAsset
const { bucketSize } = MarketsStore.getState()

const orders = Array.from({ length: 100 }, (_, place) => {
  const isBid = place % 2 === 0
  const paid = { amount: 94_000_000_000 + (isBid ? -1 : 1) * 25_000_000 * (place + 1), asset_id: base.id }
  const wanted = { amount: 100_000_000, asset_id: quote.id }
  const sell_price = isBid ? { base: paid, quote: wanted } : { base: wanted, quote: paid }
  const record = { id: `1.7.${place}`, seller: '1.2.17', expiration: '2030-01-01T00:00:00', deferred_fee: 1_000 }
  return { ...record, for_sale: sell_price.base.amount, sell_price }
})
const firstOpen = Date.UTC(2026, 0, 1)
const buckets = Array.from({ length: 600 }, (_, place) => {
  const open = new Date(firstOpen + place * bucketSize * 1000).toISOString().slice(0, 19)
  const [first, second] = [94_000_000_000 + 10_000_000 * (place % 90), 100_000_000]
  return {
    id: `5.1.${place}`,
    key: { base: base.id, quote: quote.id, seconds: bucketSize, open },
    high_base: first + 5_000_000,
    high_quote: second,
    low_base: first - 5_000_000,
    low_quote: second,
    open_base: first,
    open_quote: second,
    close_base: first + 1_000_000,
    close_quote: second,
    base_volume: 20 * first,
    quote_volume: 20 * second,
  }
})

/** One order is partly filled from one text to the next. */
const texts = [0, 1].map(fill =>
  JSON.stringify({
    limits: orders.map((order, place) => (place === 40 ? { ...order, for_sale: order.for_sale - fill } : order)),
    price: buckets,
    bucketSize,
  }),
)
let readings = 0

function nextReply(): BookUpdate & BarsUpdate {
  readings += 1
  return JSON.parse(texts[readings % 2] ?? '')
}

beforeAll(() => MarketsActions.switchMarket({ base, quote }))

// Wanted: less than three times the cost of reading the text.
describe('a market read again: 100 orders, 600 buckets', () => {
  bench('JSON.parse of the reply', () => {
    nextReply()
  })
  const update = () => {
    const reply = nextReply()
    MarketsActions.updateBook(reply)
    MarketsActions.updateBars(reply)
  }
  bench('from the reply to the new state', update, {
    teardown() {
      const { marketData, priceData } = MarketsStore.getState()
      expect([marketData.combinedBids.length, marketData.combinedAsks.length, priceData?.length]).toEqual([50, 50, 600])
    },
  })
})
