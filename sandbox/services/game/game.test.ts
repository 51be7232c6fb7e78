import { beforeEach, expect, test, vi } from 'vitest'
import { World } from '../../world.ts'
import { Phone } from '../testPhone.ts'

const own = { btsAccount: 'harbor-7' }

let world: World
let harbor: Phone
beforeEach(() => {
  // In the services' zone it is the next day already.
  vi.useFakeTimers({ now: Date.parse('2026-03-02T17:03:20Z') })
  world = new World('game')
  harbor = new Phone(world, 'harbor-7')
  harbor.logIn()
  return () => {
    world.end()
    vi.useRealTimers()
  }
})

const read = (path: string) => harbor.get(`/api/game/${path}`, own).data
const bet = (fields: object = {}) =>
  harbor.secure('/api/game/submitOrder', {
    amount: 10,
    ...own,
    guess: 0,
    symbol: 'btcusdt',
    type: '1min',
    token: 'token',
    ...fields,
  })

test('a bet waits for its round, runs with it, and is paid out by the price', () => {
  world.quotes.price.set(100_000)
  expect(read('getServerTime')).toBe(Date.parse('2026-03-02T17:03:20Z'))
  expect(bet()).toMatchObject({ code: '1' })
  expect(bet({ guess: 1, type: '5min', amount: 20 })).toMatchObject({ code: '1' })
  expect(read('account')).toEqual({ assetSymbol: 'ZORB.USDT', balance: 1_174.58 })
  const rise = { guessType: 0, period: 1, amount: 10, startTime: '2026-03-03 01:04:00', endTime: '2026-03-03 01:05:00' }
  const fall = { guessType: 1, period: 5, amount: 20, startTime: '2026-03-03 01:05:00', endTime: '2026-03-03 01:10:00' }
  expect([read('trade/current'), read('trade/holder')]).toMatchObject([[fall, { ...rise, open: null }], []])

  world.clock.advance(60_000)
  world.quotes.price.set(100_000.5)
  const [running] = [read('trade/holder')].flat()
  expect(running).toMatchObject({ ...rise, open: 100_000, close: null })
  const { earn, earnRate } = Object(running)
  expect(earn).toBeCloseTo(10 * (1 + earnRate), 4)
  expect([read('trade/current'), read('notify')]).toMatchObject([[fall], []])

  world.clock.advance(60_000)
  expect([read('trade/current'), read('trade/holder')]).toMatchObject([[], [{ ...fall, open: 100_000.5 }]])
  expect(read('notify')).toMatchObject([{ earn, amount: 10 }])
  expect(read('notify')).toEqual([])
  expect(Object(read('account')).balance).toBeCloseTo(1_174.58 + earn, 4)

  world.clock.advance(300_000)
  // The price has not moved: the stake comes back.
  expect(read('notify')).toMatchObject([{ earn: 20, amount: 20 }])
  expect(Object(read('account')).balance).toBeCloseTo(1_194.58 + earn, 4)
})

test('a lost bet pays nothing, and the rates follow the stakes', () => {
  const before = Object(harbor.get('/api/game/tick/btcusdt/1min').data)
  bet({ amount: 200 })
  const after = Object(harbor.get('/api/game/tick/btcusdt/1min').data)
  expect(after.upRate1).toBeGreaterThan(before.upRate1)
  expect(after.upEarnRate1).toBeLessThan(before.upEarnRate1)
  expect(after.downEarnRate1).toBeGreaterThan(before.downEarnRate1)
  expect(after.upRate5).toBe(before.upRate5)

  world.quotes.price.set(100_000)
  world.clock.advance(60_000)
  world.quotes.price.set(99_999)
  world.clock.advance(60_000)
  expect(read('notify')).toMatchObject([{ earn: 0, amount: 200 }])
  expect(read('account')).toMatchObject({ balance: 1_004.58 })
  const page = harbor.get('/api/game/trade/history', { ...own, pageNum: '1', pageSize: '10' }).data
  expect(page).toMatchObject({ total: 25, pageNum: 1 })
  expect(Object(page).list[0]).toMatchObject({ open: 100_000, close: 99_999, earn: 0, feeAmount: 0, periodType: 'min' })
})

test.each([
  ['whole number', { amount: 1.5 }],
  ['above 0', { amount: 0 }],
  ['too small', { amount: 1_205 }],
  ['type 1min or 5min', { type: '2min' }],
  ['guess 0 or 1', { guess: '0' }],
  ['must be harbor-7', { btsAccount: 'pebble-3' }],
])('refuses a bet: %s', (fault, fields) => {
  expect(bet(fields)).toMatchObject({ code: '0', msg: expect.stringContaining(fault) })
  expect(read('trade/current')).toEqual([])
})

test('money comes in with memo 11 and goes back to the chain', () => {
  harbor.pay([25, 'ZORB.USDT'], '11')
  harbor.pay([25, 'ZORB.ZTK'], '11')
  expect(world.desk.unassigned).toMatchObject([{ reason: 'the game takes no ZORB.ZTK' }])
  const before = harbor.holds('ZORB.USDT')
  expect(harbor.secure('/api/game/withdrawApply', { amount: 1_229.58, ...own, token: 'token' }).code).toBe('1')
  world.chain.makeBlock()
  expect(read('account')).toMatchObject({ balance: 0 })
  expect(harbor.holds('ZORB.USDT')).toBeCloseTo(before + 1_229.58, 5)
  const bill = harbor.get('/api/game/account/transList', { ...own, pageNum: '1', pageSize: '10' }).data
  expect(Object(bill).list.slice(0, 2)).toMatchObject([
    { transType: 2, balance: -1_229.58, assetName: 'ZORB.USDT' },
    { transType: 1, balance: 25 },
  ])
})
