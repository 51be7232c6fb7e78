import { LimitOrder } from '@domain/money/orders/LimitOrder'
import fc from 'fast-check'
import { expect, test } from 'vitest'
import { priceToMeet } from './priceToMeet'

const [base, quote] = ['1.3.4', '1.3.9']
const assets = { [base]: { precision: 8 }, [quote]: { precision: 4 } }

test('an order at the price of a row meets it: buyers pay no less than an ask, sellers want no more than a bid', () => {
  const amounts = fc.tuple(fc.integer({ min: 1, max: 10 ** 15 }), fc.integer({ min: 1, max: 10 ** 15 }))
  fc.assert(
    fc.property(amounts, fc.constantFrom('bid', 'ask'), ([paidUnits, tradedUnits], side) => {
      const paid = { amount: paidUnits, asset_id: base }
      const traded = { amount: tradedUnits, asset_id: quote }
      const sell_price = side === 'bid' ? { base: paid, quote: traded } : { base: traded, quote: paid }
      const record = { id: '1.7.1', seller: '', expiration: '', for_sale: 1, sell_price }
      const price = priceToMeet(new LimitOrder(record, assets, quote))
      const [whole = '', fraction = ''] = price.split('.')
      // Both prices times the traded amount, with all decimals of the typed one.
      const typed = BigInt(whole + fraction) * BigInt(tradedUnits) * 10n ** 4n
      const own = BigInt(paidUnits) * 10n ** BigInt(fraction.length)
      const loss = side === 'ask' ? typed - own : own - typed
      expect(loss >= 0n && loss * 1000n <= own).toBe(true)
    }),
  )
})
