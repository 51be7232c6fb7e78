import type { ChainAccount, ChainAsset } from '@chainlib/chain/objects'
import { Asset } from '@domain/money/Asset'
import { describe, expect, test } from 'vitest'
import type { Side } from './orderEntry'
import { dealRules, type Means, type Order, orderError, plannedOrder, transactionRules } from './orderRules'

const ztk = { id: '1.3.9', symbol: 'ZORB.ZTK', precision: 2 } as ChainAsset
const usdt = { id: '1.3.4', symbol: 'ZORB.USDT', precision: 2 } as ChainAsset
const ice = { ...ztk, id: '1.3.8', symbol: 'HARBORICE', bitasset: { is_prediction_market: true } } as ChainAsset

/** 3 of the quote asset for 6 of the base asset. */
function order(side: Side, change: { price?: string; amount?: number; turnover?: number; quote?: ChainAsset } = {}) {
  const { price = '2', amount = 300, turnover = 600, quote = ztk } = change
  const units = ({ id, precision }: ChainAsset, amount: number) => new Asset({ asset_id: id, precision, amount })
  const form = { price, amount: units(quote, amount), turnover: units(usdt, turnover) }
  return { account: {} as ChainAccount, pair: { quote, base: usdt }, side, form } satisfies Order
}

/** The account can pay the order to the last unit, and its fee. */
const means = (side: Side, change: Partial<Means> = {}): Means => ({
  balance: side === 'buy' ? 600n : 300n,
  isFeeCovered: true,
  latestPrice: { turnover: 2n, amount: 1n },
  ...change,
})

const lowPrice = '价格比最新价低 10% 以上，请调高价格'
const highPrice = '价格比最新价高 10% 以上，请调低价格'

describe('with the rules of "/deal"', () => {
  test.each<[string, Order, Partial<Means>, string | undefined]>([
    ['a purchase for the whole balance passes', order('buy'), {}, undefined],
    ['a sale of the whole balance passes', order('sell'), {}, undefined],
    ['a purchase for one unit more does not', order('buy', { turnover: 601 }), {}, 'USDT余额不足'],
    ['nor a sale of one unit more', order('sell', { amount: 301 }), {}, 'ZTK余额不足'],
    ['the fee has to be paid', order('buy'), { isFeeCovered: false }, '余额不足以支付手续费'],
    ['a short needs no balance', order('sell', { quote: ice }), { balance: 0n }, undefined],
    ['no amount is no order', order('sell', { amount: 0 }), {}, '请输入有效的价格和数量'],
    ['no total is no order', order('sell', { turnover: 0 }), {}, '请输入有效的价格和数量'],
    ['nor is an endless one', order('sell', { turnover: 1 / 0 }), {}, '请输入有效的价格和数量'],
    ['without a trade every price passes', order('buy', { price: '900' }), { latestPrice: undefined }, undefined],
  ])('%s', (_, order, change, error) => {
    expect(orderError(order, dealRules, means(order.side, change))).toBe(error)
  })
})

describe('the price that is signed is compared with the latest one', () => {
  const two = { turnover: 2n, amount: 1n }
  const large = { turnover: 12_345n, amount: 10n }
  const tiny = { turnover: 1_234n, amount: 10n ** 11n }
  const roundedTo = (price: string) => `数量太小，价格取整后为 ${price} USDT，与最新价相差 10% 以上，请增加数量`

  test.each<[string, Side, string, amount: number, turnover: number, Means['latestPrice'], string | undefined]>([
    ['10 % below is refused', 'buy', '1.8', 300, 540, two, lowPrice],
    ['in a sale too', 'sell', '1.8', 300, 540, two, lowPrice],
    ['just above that passes', 'buy', '1.80000001', 1e8, 180_000_001, two, undefined],
    ['10 % above is refused', 'sell', '2.2', 300, 660, two, highPrice],
    ['just below that passes', 'sell', '2.19999999', 1e8, 219_999_999, two, undefined],
    ['large prices have exact limits', 'buy', '1111.05', 300, 333_315, large, lowPrice],
    ['a tiny price passes near the latest one', 'buy', '0.00000001235', 1e11, 1_235, tiny, undefined],
    ['and is refused 10 % above it', 'buy', '0.00000001358', 1e11, 1_358, tiny, highPrice],
    ['a total that is cut to half the price', 'sell', '1.99', 1, 1, two, roundedTo('1')],
    ['or rounded up', 'buy', '2.01', 1, 3, two, roundedTo('3')],
    ['an odd price that is rounded to a usual one passes', 'buy', '1.5', 1, 2, two, undefined],
  ])('%s', (_, side, price, amount, turnover, latestPrice, error) => {
    const placed = order(side, { price, amount, turnover })
    expect(orderError(placed, dealRules, means(side, { balance: 10n ** 18n, latestPrice }))).toBe(error)
  })
})

describe('with the rules of "/transaction"', () => {
  test.each<[string, Order, Partial<Means>, string | undefined]>([
    ['an order with its fee passes', order('buy'), {}, undefined],
    ['the fee has to be paid', order('buy'), { isFeeCovered: false }, '余额不足以支付手续费'],
    [
      'what is missing is named in whole units',
      order('buy', { turnover: 123_456 }),
      {},
      '余额不足，需要 1,234.56 ZORB.USDT',
    ],
    ['no amount is no order', order('buy', { amount: 0 }), {}, '请输入有效的价格和数量'],
    ['every price passes', order('sell', { price: '900' }), {}, undefined],
  ])('%s', (_, order, change, error) => {
    expect(orderError(order, transactionRules, means(order.side, change))).toBe(error)
  })
})

test.each([
  ['all that is sold', order('sell'), 300n],
  ['nothing beyond the balance, which is another error', order('sell', { amount: 301 }), 0n],
  ['nothing of a text with hundreds of digits', order('buy', { turnover: Number.POSITIVE_INFINITY }), 0n],
  ['the collateral of a short', order('sell', { quote: ice, amount: 301 }), 301n],
])('the fee is chosen besides %s', (_, order, amount) => {
  expect(plannedOrder(order, 300n, '1.3.0').spent).toMatchObject([{ amount }])
})

test('of several reasons the first one is told: fee, balance, amounts, price', () => {
  const rules = { ...transactionRules, priceBand: 0.1 }
  const bad = { price: '900', amount: 0, turnover: 700 }
  const errorOf = (change: Parameters<typeof order>[1], isFeeCovered = true) =>
    orderError(order('buy', change), rules, means('buy', { isFeeCovered }))
  expect(errorOf(bad, false)).toBe('余额不足以支付手续费')
  expect(errorOf(bad)).toBe('余额不足，需要 7 ZORB.USDT')
  expect(errorOf({ ...bad, turnover: 600 })).toBe('请输入有效的价格和数量')
  expect(errorOf({ ...bad, turnover: 600, amount: 200 })).toBe(highPrice)
  expect(errorOf({})).toBeUndefined()
})
