import type { ChainAsset, LimitOrderObject } from '@chainlib/chain/objects'
import { format_number } from '@domain/money/formatNumber'
import { LimitOrder } from '@domain/money/orders/LimitOrder'
import { parseOrder } from '@domain/money/orderView'
import { bench, describe, expect } from 'vitest'

const base = { id: '1.3.4344', precision: 5 } as ChainAsset
const quote = { id: '1.3.2241', precision: 8 } as ChainAsset
const assets = { [base.id]: base, [quote.id]: quote }

const records = Array.from({ length: 100 }, (_, place): LimitOrderObject => {
  const coins = { amount: 123_456_789 + 7919 * place, asset_id: quote.id }
  const money = { amount: 987_654_321 + 104_729 * place, asset_id: base.id }
  const sell_price = place < 50 ? { base: coins, quote: money } : { base: money, quote: coins }
  return { id: `1.7.${place}`, seller: '1.2.5', for_sale: sell_price.base.amount, sell_price, expiration: '' }
})

let shown: string[] = []

/** New order objects, so that nothing is computed yet. */
function drawBook() {
  shown = records.flatMap(record => {
    const order = parseOrder(new LimitOrder(record, assets, quote.id), { base, quote })
    return [
      order.price?.text ?? '',
      format_number(order.amount, quote.precision),
      format_number(order.value, base.precision),
    ]
  })
}

// Wanted: under 1 ms.
describe('the numbers of a full order book', () => {
  bench('100 rows of price, amount and value', drawBook, {
    teardown() {
      expect(shown).toHaveLength(300)
      expect(shown.slice(0, 3)).toEqual(['8,000.00007290', '1.23456789', '9,876.54321'])
    },
  })
})
