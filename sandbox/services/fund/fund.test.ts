/*
 * Tests the fund through a test phone: deposits, withdrawals, purchases, redemptions, pledges and
 * the paged lists. Each test gets a new world, so the expected sums start from the seeded holdings
 * and orders of harbor-7. Time passes only when a test advances the clock, which is what makes
 * earnings grow, terms end and reviews finish.
 */
import { beforeEach, expect, test } from 'vitest'
import { World } from '../../world.ts'
import { Phone } from '../testPhone.ts'

const day = 86_400_000
const own = { btsAccount: 'harbor-7' }
/**
 * The number of harbor-7's account on the chain, followed by a 1 for the fund account.
 */
const fundAccountId = 11_244_701

let world: World
let harbor: Phone
beforeEach(() => {
  world = new World('fund')
  harbor = new Phone(world, 'harbor-7')
  harbor.logIn()
  return () => world.end()
})

const accounts = () => harbor.get('/api/fund/account', own).data
/**
 * By default buys 100 ZORB.ZTK of product 1, a valid purchase; the tests override single fields.
 */
const buy = (fields: object = {}) =>
  harbor.secure('/api/fund/buy', {
    ...own,
    fundId: 1,
    amount: '100',
    assetSymbol: 'ZORB.ZTK',
    token: 'token',
    ...fields,
  })

test('payments are credited to the holding of their asset, and withdrawals arrive on the chain', () => {
  expect(accounts()).toMatchObject([{ balance: 12_480.5, lockAccountBalance: 13_200 }, { assetSymbol: 'ZORB.ZTK' }])
  // 12,480.5 + 0.29 = 12,480.79 in the free balance, and the 200 ZORB.ZTK1 go to the locked one.
  // The USDT is not credited and stays with the desk.
  harbor.pay([0.29, 'ZORB.ZTK'], '13')
  harbor.pay([200, 'ZORB.ZTK1'], '13')
  harbor.pay([1, 'ZORB.USDT'], '13')
  expect(accounts()).toMatchObject([{ id: fundAccountId, balance: 12_480.79, lockAccountBalance: 13_400 }, {}])
  expect(world.desk.unassigned).toMatchObject([{ reason: 'the fund takes no ZORB.USDT' }])

  const before = harbor.holds('ZORB.ZTK')
  const withdraw = (fields: object) =>
    harbor.secure('/api/fund/withdrawApply', { amount: '80.79', fundAccountId, token: 'token', ...fields })
  // The first amount is just 0.01 above the balance. The 12,400 expected further down fit only if
  // none of these requests took anything.
  for (const wrong of [
    { amount: '12480.8' },
    { amount: '-1' },
    { amount: 'all' },
    { fundAccountId: 1 },
    { token: 'x' },
  ])
    expect(withdraw(wrong)).toMatchObject({ code: '0' })
  expect(withdraw({})).toMatchObject({ code: '1' })
  world.chain.makeBlock()
  expect(accounts()).toMatchObject([{ balance: 12_400 }, {}])
  // Holdings are compared to five decimals because adding 80.79 in doubles may leave a tiny
  // difference.
  expect(harbor.holds('ZORB.ZTK')).toBeCloseTo(before + 80.79, 5)
})

test('marble-21 has no fund account, and sees no other', () => {
  world.services.office.members.delete('marble-21')
  const marble = new Phone(world, 'marble-21')
  marble.logIn()
  marble.pay([1, 'ZORB.ZDV'], '13')
  // The fund does not take ZORB.ZDV either, but the missing account is the reason given, as it is
  // checked first.
  expect(world.desk.unassigned).toMatchObject([{ reason: 'marble-21 has no fund account' }])
  // Asking for its own account is answered with an empty list, while asking for that of harbor-7
  // is refused.
  expect(marble.get('/api/fund/account', { btsAccount: 'marble-21' })).toMatchObject({ code: '1', data: [] })
  expect(marble.get('/api/fund/account', own)).toMatchObject({ code: '0' })
})

test.each<[fault: string, fields: object]>([
  ['multiple of 100', { amount: '150' }],
  ['above 0', { amount: '' }],
  ['minimum is 1000 ZTK', { fundId: 2 }],
  ['minimum is 10000 ZTK', { fundId: 2, amount: '1000', assetSymbol: 'ZORB.ZTK1' }],
  ['cannot be bought with ZORB.ZTK1', { amount: '10000', assetSymbol: 'ZORB.ZTK1' }],
  ['cannot be bought with', { fundId: 4 }],
  ['balance is too small', { amount: '12500' }],
  ['btsAccount must be harbor-7', { btsAccount: 'pebble-3' }],
])('refuses a purchase: %s', (fault, fields) => {
  // Product 2 is refused for the default 100, and 1,000 of a locked asset fall short of the higher
  // minimum of 10,000. With 10,000 ZORB.ZTK1 that minimum is met, but product 1 takes the free
  // asset alone. There is no product 4.
  expect(buy(fields)).toMatchObject({ code: '0', msg: expect.stringContaining(fault) })
})

test('an order earns day by day, and is paid back when it is redeemed or its term ends', () => {
  const orders = (path = 'order') => harbor.get(`/api/fund/${path}`, own).data
  const redeem = (buyId: unknown) => harbor.get('/api/fund/sell', { ...own, buyId: String(buyId) })
  // Newest first: the orders of 16, 26 and 35 days ago. The two older monthly ones have passed
  // their 30 days and are in the history.
  expect(orders()).toMatchObject([{ fundId: 1 }, { fundId: 2 }, { fundId: 3, sellFlag: 'Y' }])
  expect(orders('orderHistory')).toHaveLength(2)

  expect(buy()).toMatchObject({ code: '1', msg: 'Your purchase is complete.' })
  buy({ fundId: 2, amount: '10000', assetSymbol: 'ZORB.ZTK1' })
  expect(accounts()).toMatchObject([
    { balance: 12_380.5, lockAccountBalance: 3_200, lockAccountFreezeBalance: 10_000 },
    {},
  ])
  world.clock.advance(3 * day)
  const list = orders()
  // The last purchase comes first: 10,000 * 0.032 * 3 / 30 = 32. The other has earned 100 * 0.0008
  // * 3 = 0.24 and has no end date, as it has no term.
  expect(list).toMatchObject([{ sumEarn: 32 }, { fundUnit: 100, sumEarn: 0.24, endDate: null }, {}, {}, {}])
  if (!Array.isArray(list)) throw new Error('no list')
  expect(redeem(list[0].buyId)).toMatchObject({ code: '0', msg: 'This order cannot be redeemed now.' })
  expect(redeem(list[1].buyId)).toMatchObject({ code: '1' })
  expect(redeem(list[1].buyId)).toMatchObject({ code: '0' })
  // 12,380.5 + 100 + 0.24 = 12,480.74. The refused second redemption added nothing.
  expect(accounts()).toMatchObject([{ balance: 12_480.74 }, {}])

  // Completes the 30 days of the locked purchase, which pays 10,320 into the 3,200 left. The order
  // of 26 days ago has ended as well, so the history holds five.
  world.clock.advance(27 * day)
  expect(accounts()).toMatchObject([{ lockAccountBalance: 13_520, lockAccountFreezeBalance: 0 }, {}])
  expect(orders('orderHistory')).toMatchObject([
    { sumEarn: 320, assetName: 'ZORB.ZTK1' },
    { sumEarn: 0.24 },
    {},
    {},
    {},
  ])
})

test('an order is pledged and returned, each after a review of a minute', () => {
  const list = (pledgeFlag: string) => harbor.get('/api/fund/fundPledge/list', { ...own, pledgeFlag }).data
  // Takes the newest running order, the one whose row comes first in the lists below.
  const [order] = [list('01')].flat()
  const apply = (path: string, fields: object) =>
    harbor.secure(`/api/fund/pledge/${path}`, { ...own, ...fields, token: 'token' })
  const { orderNo } = Object(order)
  expect(apply('apply', { orderNo })).toMatchObject({ code: '1', data: expect.stringContaining('reviewed') })
  expect(apply('apply', { orderNo })).toMatchObject({ code: '0' })
  // During the review the order shows as applied for, but is not yet in the list of accepted
  // pledges.
  expect([list('01'), list('02')]).toMatchObject([[{ orderNo, pledgeStatus: '01' }, { pledgeStatus: '' }, {}], []])
  world.clock.advance(60_000)
  expect([list('01'), list('02')]).toMatchObject([[{ pledgeStatus: '04' }, {}, {}], [{ orderNo, repaymnetStatus: '' }]])

  const { pledgeId: fundPledgeId } = Object([list('02')].flat()[0])
  expect(apply('repayment', { fundPledgeId })).toMatchObject({ code: '1' })
  expect(apply('repayment', { fundPledgeId })).toMatchObject({ code: '0' })
  expect(list('02')).toMatchObject([{ repaymnetStatus: '01' }])
  world.clock.advance(60_000)
  // Once returned, the order looks unpledged in the first list, while the second keeps the
  // finished pledge.
  expect([list('01'), list('02')]).toMatchObject([[{ pledgeStatus: '' }, {}, {}], [{ repaymnetStatus: '02' }]])
})

test.each([
  ['/api/marketminingearn/list', 27],
  ['/api/marketHoldtokenEarn/list', 22],
  ['/api/marketSuperiorEarn/list', 9],
  ['/api/fund/commission/list', 24],
  ['/api/fund/account/transList', 21],
])('%s comes in pages', (path, total) => {
  // One set of fields serves all the paths; of these, the list of the account's movements is the
  // one that checks fundAccountId.
  const page = (pageNum: string) =>
    harbor.get(path, { ...own, fundAccountId: String(fundAccountId), pageNum, pageSize: '10' })
  // Three pages of 10 hold the largest total, 27. Shorter lists have to answer the pages past
  // their end with the same total.
  const rows = [1, 2, 3].flatMap(pageNum => {
    const { data } = page(String(pageNum))
    expect(data).toMatchObject({ total, pageNum })
    return Object(data).list
  })
  expect(rows).toHaveLength(total)
  // Rows that came on two pages would collapse in the set and make it smaller than the total.
  expect(new Set(rows.map(row => JSON.stringify(row))).size).toBe(total)
  expect(page('0')).toMatchObject({ code: '0' })
})
