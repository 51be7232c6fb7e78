import { beforeEach, expect, test, vi } from 'vitest'
import { World } from '../../world.ts'
import { Phone } from '../testPhone.ts'

const own = { btsAccount: 'harbor-7' }

let world: World
let harbor: Phone
beforeEach(() => {
  // In the services' zone the second quarter has begun.
  vi.useFakeTimers({ now: Date.parse('2026-03-31T16:30:00Z') })
  world = new World('dividend')
  harbor = new Phone(world, 'harbor-7')
  harbor.logIn()
  return () => {
    world.end()
    vi.useRealTimers()
  }
})

const wallet = () => Object(harbor.get('/api/thunderTransform/balanceList', own).data)[0]
const orders = (path: string) => harbor.get(`/api/zdvOrder/${path}`, own).data
const buy = (fields: object = {}) =>
  harbor.secure('/api/zdvOrder/order/buy', {
    accountName: 'harbor-7',
    prdId: 1,
    investValue: '300',
    investType: 'ZDV',
    token: 'token',
    ...fields,
  })

test('an order runs for a quarter, then it is paid back with its yield', () => {
  expect(harbor.get('/api/zdvProduct/list').data).toMatchObject([
    { prdStatic: '02' },
    { prdStatic: '02' },
    { prdStatic: '01' },
  ])
  expect(wallet()).toEqual({ ...own, assetSymbol: 'ZORB.ZDV', balance: 1_640.5, lockBalance: 1_200 })
  expect(buy()).toMatchObject({ code: '1', msg: 'Your purchase is complete.' })
  expect(wallet()).toMatchObject({ balance: 1_340.5, lockBalance: 1_500 })
  const order = {
    productAlias: '第二季度',
    begMarketDate: '2026-04-01 00:00:00',
    endMarketDate: '2026-06-30 23:59:59',
    investValue: 300,
  }
  expect([orders('listNow'), orders('listHistory')]).toMatchObject([
    [order, {}, {}],
    [{}, {}, {}],
  ])

  world.clock.advance(91 * 86_400_000)
  expect(orders('listNow')).toEqual([])
  expect(orders('listHistory')).toMatchObject([{ ...order, seasonYields: 7.3, marginal: 21.9 }, {}, {}, {}, {}, {}])
  expect(wallet()).toMatchObject({ balance: 2_950, lockBalance: 0 })
})

test.each([
  ['multiple of 100', { investValue: '150' }],
  ['minimum is 1000 ZDV', { prdId: 2 }],
  ['not on sale', { prdId: 3 }],
  ['too small', { investValue: '1700' }],
  ['accountName must be harbor-7', { accountName: 'pebble-3' }],
])('refuses a purchase: %s', (fault, fields) => {
  expect(buy(fields)).toMatchObject({ code: '0', msg: expect.stringContaining(fault) })
})

test('the dividend wallet is paid into with memo 16, and pays out to the chain', () => {
  harbor.pay([40, 'ZORB.ZDV'], '16')
  expect(wallet()).toMatchObject({ balance: 1_680.5 })
  const before = harbor.holds('ZORB.ZDV')
  const withdrawal = { investValue: '0.50009', accountName: 'harbor-7', token: 'token' }
  expect(harbor.secure('/api/zdvProduct/withdraw', withdrawal)).toMatchObject({ code: '1' })
  world.chain.makeBlock()
  // The chain's ZDV have four decimals.
  expect([wallet().balance, harbor.holds('ZORB.ZDV') - before]).toEqual([1_680, expect.closeTo(0.5, 5)])
})
