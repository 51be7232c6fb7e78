/*
 * Tests the flash exchange through a test phone: its period queries, swaps paid for with a memo,
 * deposits and withdrawals. Each test starts from a new world with harbor-7 logged in, so no
 * balance or period carries over from another test. Controls open and end periods or pay in from
 * outside, while the phone sends the requests and payments. Refused swaps are looked up among the
 * desk's unassigned payments, withdrawals among its payouts.
 */
import { beforeEach, expect, test } from 'vitest'
import type { Units } from '../../chain/seed.ts'
import { runControl } from '../../controls.ts'
import { World } from '../../world.ts'
import { Phone } from '../testPhone.ts'

let world: World
let harbor: Phone
// Vitest runs the returned function after each test, so the world ends even if the test fails.
beforeEach(() => {
  world = new World('flash')
  harbor = new Phone(world, 'harbor-7')
  harbor.logIn()
  return () => world.end()
})

const read = (path: string, query = {}) => harbor.get(`/api/thunderTransform/${path}`, query).data
const zdv = { symbol: 'ZORB.ZDV' }

test('one asset has an open period, one a closed one, one none', () => {
  expect(read('assetSwapsList')).toEqual([
    { assetSwaps: 'ZORB.ZDV' },
    { assetSwaps: 'ZORB.BTC' },
    { assetSwaps: 'ZORB.ETH' },
  ])
  expect(read('currentAssetList')).toHaveLength(2)
  expect(read('currentPeriodsInfo', zdv)).toMatchObject({
    status: '01',
    assetSwapsPayList: [{ payAsset: 'ZORB.USDT' }, { payAsset: 'ZORB.ZTK', swapRate: 0.075 }, { payAsset: 'BTS' }],
  })
  expect(read('currentPeriodsInfo', { symbol: 'ZORB.BTC' })).toMatchObject({ status: '00' })
  expect(read('currentPeriodsInfo', { symbol: 'ZORB.ETH' })).toBeNull()
  expect(read('lastTermPeriodsInfo', { symbol: 'ZORB.ETH' })).toMatchObject({ assetSwaps: 'ZORB.ETH' })
})

test('a swap is credited at the rate of its period, as doubles give it', () => {
  runControl(world, 'services.beginPeriod', { ...zdv, swapRate: 0.29, leftLimit: 100 })
  const { id, assetSwapsId, assetSwapsPayList } = Object(read('currentPeriodsInfo', zdv))
  // After the 12 come the ids of the pay option, the period and the swapped asset, then the amount
  // the payer expects. Option 1 is the one for ZORB.ZTK.
  const memo = (amount: string, period = id) => `12|${assetSwapsPayList[1].id}|${period}|${assetSwapsId}|${amount}`
  // In doubles 100 * 0.29 is 28.999999999999996, which is cut to 28.9999, so a memo that expects
  // 29 is refused. 400 ZORB.ZTK would bring 115.9999, more than the 100 left in the period.
  const wrong: [reason: string, amount: Units, memo: string][] = [
    ['not 29', [100, 'ZORB.ZTK'], memo('29')],
    ['period is not open', [100, 'ZORB.ZTK'], memo('28.9999', id - 1)],
    ['no such option', [100, 'ZORB.USDT'], memo('28.9999')],
    ['takes 100 to 20000', [99, 'ZORB.ZTK'], memo('28.71')],
    ['only 100 ZORB.ZDV are left', [400, 'ZORB.ZTK'], memo('115.9999')],
    ['period is not open', [100, 'ZORB.ZTK'], '12'],
  ]
  // The match covers length and order, so each of these payments has to end up unassigned, for its
  // own reason.
  for (const [, amount, text] of wrong) harbor.pay(amount, text)
  expect(world.desk.unassigned).toMatchObject(wrong.map(([reason]) => ({ reason: expect.stringContaining(reason) })))

  harbor.pay([100, 'ZORB.ZTK'], memo('28.9999'))
  // 1,640.5 + 28.9999 = 1,669.4999. The limit below falls from 100 to 71.0001, which also shows
  // that the refused payments used up none of it.
  expect(read('balanceList')).toMatchObject([{ assetSymbol: 'ZORB.ZDV', balance: 1_669.4999 }, {}, {}])
  expect(read('currentPeriodsInfo', zdv)).toMatchObject({ leftLimit: 71.0001 })
  const bill = read('accountBill', { pageNumber: '1', pageSize: '10' })
  expect(Object(bill).list[0]).toMatchObject({
    type: '03',
    payAmount: 100,
    payAsset: 'ZORB.ZTK',
    changeAmount: 28.9999,
  })
  runControl(world, 'services.endPeriod', zdv)
  expect([read('currentPeriodsInfo', zdv), read('lastTermPeriodsInfo', zdv)]).toMatchObject([null, { id }])
})

test('each asset has a deposit address of its own, and ZDV are withdrawn to outside addresses', () => {
  const [address, other] = ['ZORB.ZDV', 'ZORB.ZTK'].map(symbol => read('rechargeAddress', { symbol }))
  expect(other).not.toBe(address)
  runControl(world, 'services.payIn', { address: other, amount: 600 })
  // The 600 reach the asset whose address was paid, and ZORB.ZDV stays at 1,640.5.
  expect(read('balanceList')).toMatchObject([{ balance: 1_640.5 }, { assetSymbol: 'ZORB.ZTK', balance: 13_000 }, {}])
  expect(read('withdrawLimit', zdv)).toEqual({ withdrawLimit: 50, withdrawFree: 0.005 })
  const withdraw = (amount: string) =>
    harbor.secure('/api/thunderTransform/withdraw', { amount, address, token: 'token' })
  // 49 is below the minimum of 50, and 1,641 is above the balance of 1,640.5. Of the 100 that
  // pass, 0.005 is kept as the fee and 99.5 arrive.
  expect([withdraw('49'), withdraw('1641'), withdraw('100')].map(({ code }) => code)).toEqual(['0', '0', '1'])
  expect(world.desk.payouts).toMatchObject([{ coin: 'ZDV', address, amount: '100', received: '99.5' }])
})
