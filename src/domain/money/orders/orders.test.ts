import type { CallOrderObject, ChainAsset, LimitOrderObject, SettleOrderObject } from '@chainlib/chain/objects'
import { describe, expect, test } from 'vitest'
import { Asset } from '../Asset'
import { FeedPrice } from '../FeedPrice'
import { parse_order_history, parseOrder } from '../orderView'
import { didOrdersChange } from './BookOrder'
import { CallOrder } from './CallOrder'
import { FillOrder, fillOfHistory } from './FillOrder'
import { LimitOrder } from './LimitOrder'
import { LimitOrderCreate } from './LimitOrderCreate'
import { SettleOrder } from './SettleOrder'

const base = '1.3.1'
const quote = '1.3.2'
const assets = { [base]: { precision: 0 }, [quote]: { precision: 0 } }
const amount = (asset_id: string, units: number | string) => ({ asset_id, amount: units })

const limit = (sold: [string, number], bought: [string, number], for_sale: number | string): LimitOrderObject => ({
  id: '1.7.1',
  seller: '1.2.5',
  for_sale,
  sell_price: { base: amount(...sold), quote: amount(...bought) },
  expiration: '2031-01-01T00:00:00',
})

describe('an open order', () => {
  test('that sells the quote asset is an ask', () => {
    const ask = new LimitOrder(limit([quote, 1000], [base, 2000], '1000'), assets, quote)
    expect(ask.isBid()).toBe(false)
    expect(ask.getPrice()).toBe(2)
    expect(ask.amountToReceive().amount).toBe(2000)
    expect(ask.expiration?.toISOString()).toBe('2031-01-01T00:00:00.000Z')
  })

  test('that buys it is a bid and pays one unit more where the amount is not whole', () => {
    const bid = new LimitOrder(limit([base, 3], [quote, 2], 10), assets, quote)
    expect(bid.isBid()).toBe(true)
    expect(bid.getPrice()).toBe(1.5)
    expect(bid.amountToReceive().amount).toBe(7)
    expect(bid.amountToReceive(false).amount).toBe(6)
  })
})

describe('every list shows', () => {
  const precise = { [base]: { precision: 5 }, [quote]: { precision: 3 } }
  const pair = { base: { id: base, precision: 5 } as ChainAsset, quote: { id: quote, precision: 3 } as ChainAsset }
  const sold = amount(quote, 2_000)
  const paid = amount(base, 250_000)

  test.each([
    ['an ask', limit([quote, 2_000], [base, 250_000], 1_000)],
    ['a bid', limit([base, 250_000], [quote, 2_000], 125_000)],
  ])('price, amount and value of %s in the same assets', (_, record) => {
    const shown = parseOrder(new LimitOrder(record, precise, quote), pair)
    expect(shown).toMatchObject({ price: { full: 1.25, text: '1.25000000' }, amount: 1, value: 1.25 })
  })

  test.each([
    ['sold', { pays: sold, receives: paid }, 'orderHistoryAsk'],
    ['bought', { pays: paid, receives: sold }, 'orderHistoryBid'],
  ])('a fill that %s, out of an account history too', (_, amounts, className) => {
    const op = [4, { order_id: '1.7.9', account_id: '1.2.5', fee: amount(base, 0), ...amounts }] as const
    const entry = { id: '1.11.3', op, block_num: 77, trx_in_block: 0, op_in_trx: 0, virtual_op: 0 }
    const fill = fillOfHistory(entry)
    const shown = fill && parse_order_history(new FillOrder(fill, precise, quote), pair)
    expect(shown).toMatchObject({ full: 1.25, receives: '2.000', pays: '2.50000', className, time: undefined })
    expect(fillOfHistory({ ...entry, op: [77, op[1]] })).toBeUndefined()
  })
})

describe('in a pegged market', () => {
  const feed = new FeedPrice({
    priceObject: { base: amount(quote, 10), quote: amount(base, 20) },
    assets,
    market_base: quote,
    sqr: 1100,
  })
  const position: CallOrderObject = {
    id: '1.8.1',
    borrower: '1.2.5',
    collateral: 500,
    debt: 100,
    call_price: { base: amount(base, 35), quote: amount(quote, 10) },
  }

  test('a position bids with its collateral and is called when the feed passes its price', () => {
    const call = new CallOrder(position, assets, quote, feed)
    expect(call.isBid()).toBe(true)
    expect(call.getPrice()).toBe(2.2)
    expect(call.amountToReceive()).toEqual(new Asset({ asset_id: quote, amount: 100, precision: 0 }))
    expect(call.amountForSale().amount).toBe(220)
    expect(call.isMarginCalled()).toBe(false)
    const low = { ...position, call_price: { base: amount(base, 15), quote: amount(quote, 10) } }
    expect(new CallOrder(low, assets, quote, feed).isMarginCalled()).toBe(true)
    expect(new CallOrder(low, assets, quote, feed, true).isMarginCalled()).toBe(false)
  })

  test('a settlement receives the feed price less the offset', () => {
    const order: SettleOrderObject = {
      id: '1.4.1',
      owner: '1.2.5',
      balance: amount(quote, 250),
      settlement_date: '2026-01-02T00:00:00',
    }
    const settle = new SettleOrder(order, assets, quote, feed, { force_settlement_offset_percent: 100 })
    expect(settle.isBid()).toBe(false)
    expect(settle.amountToReceive().amount).toBe(495)
  })
})

describe('a fill', () => {
  const op = { account_id: '1.2.5', fee: amount(base, 0) }

  test.each([
    ['1.7.9', amount(base, 20), amount(quote, 10), 'orderHistoryBid'],
    ['1.7.9', amount(quote, 10), amount(base, 20), 'orderHistoryAsk'],
    ['1.8.9', amount(quote, 10), amount(base, 20), 'orderHistoryCall'],
  ])('of %s names the same assets on both sides', (order_id, pays, receives, className) => {
    const fill = new FillOrder({ id: '0.0.1', op: { ...op, order_id, pays, receives } }, assets, quote)
    expect(fill.className).toBe(className)
    expect([fill.pays.asset_id, fill.receives.asset_id]).toEqual([base, quote])
    expect(fill.getPrice()).toBe(2)
  })

  test('with a price of its own reads as base for one quote, however the price is written', () => {
    const fills = [
      { base: amount(base, 4), quote: amount(quote, 2) },
      { base: amount(quote, 2), quote: amount(base, 4) },
    ].map(fill_price => {
      const fields = { ...op, order_id: '1.7.9', pays: amount(base, 21), receives: amount(quote, 10), fill_price }
      return new FillOrder({ id: '0.0.1', op: fields, time: '2026-05-01T10:00:00' }, assets, quote)
    })
    expect(fills.map(fill => fill.getPrice())).toEqual([2, 2])
    expect(fills[0]?.time?.toISOString()).toBe('2026-05-01T10:00:00.000Z')
  })
})

test('a new order lapses after five years and needs two assets', () => {
  const for_sale = new Asset({ asset_id: base, amount: 5 })
  const to_receive = new Asset({ asset_id: quote, amount: 7 })
  const { expiration, amount_to_sell } = new LimitOrderCreate({ for_sale, to_receive, seller: '1.2.5' }).toObject()
  expect((expiration.getTime() - Date.now()) / (365.25 * 86_400_000)).toBeCloseTo(5, 1)
  expect(amount_to_sell).toEqual({ asset_id: base, amount: 5 })
  expect(() => new LimitOrderCreate({ for_sale, to_receive: for_sale })).toThrow('Order assets cannot be the same')
})

test('a book changes when an order comes, goes or is partly filled', () => {
  const order = (id: string, for_sale: number) =>
    [id, new LimitOrder({ ...limit([quote, 10], [base, 20], for_sale), id }, assets, quote)] as const
  const previous = new Map([order('1.7.1', 10), order('1.7.2', 10)])
  expect(didOrdersChange(new Map([order('1.7.1', 10), order('1.7.2', 10)]), previous)).toBe(false)
  expect(didOrdersChange(new Map([order('1.7.1', 9), order('1.7.2', 10)]), previous)).toBe(true)
  expect(didOrdersChange(new Map([order('1.7.1', 10), order('1.7.3', 10)]), previous)).toBe(true)
  expect(didOrdersChange(new Map([order('1.7.1', 10)]), previous)).toBe(true)
})
