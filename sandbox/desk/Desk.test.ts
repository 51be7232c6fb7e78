import { beforeEach, expect, test } from 'vitest'
import type { Units } from '../chain/seed.ts'
import { World } from '../world.ts'
import { addressOf } from './addresses.ts'
import { pay } from './pay.ts'

const btc = addressOf('BTC', 'a friend')
const eth = addressOf('ETH', 'a friend')

let world: World
beforeEach(() => {
  world = new World('desk')
  world.chain.holdBlocks(true)
  return () => world.end()
})

function send(amount: Units, memo: string | undefined, from = 'harbor-7', to = 'zorb-main'): void {
  pay(world.chain, { from, to, amount, ...(memo !== undefined && { memo }) })
  world.chain.makeBlock()
}

const issue = (memo: string, account = 'harbor-7') => world.services.office.withdrawalMemos.push({ account, memo })
const payouts = () => world.services.office.payouts

test('a withdrawal is paid out once for each code, and later without one', () => {
  issue(`03|BTC|${btc}`)
  pay(world.chain, { from: 'harbor-7', to: 'zorb-main', amount: [0.01234567, 'ZORB.BTC'], memo: `03|BTC|${btc}` })
  expect(payouts()).toEqual([])
  world.chain.makeBlock()
  const first = { account: 'harbor-7', coin: 'BTC', address: btc, amount: '0.01234567', received: '0.01184567' }
  expect(payouts()).toEqual([{ ...first, time: expect.any(Number) }])

  send([0.01, 'ZORB.BTC'], `03|BTC|${btc}`)
  expect(world.desk.unassigned).toMatchObject([{ reason: 'harbor-7 has no such memo, or has used it' }])
  send([0.01, 'ZORB.BTC'], `BTC|${btc}`)
  expect(payouts()).toMatchObject([first, { address: btc, amount: '0.01' }])
})

test.each<[reason: string, amount: Units, memo: string | undefined, from?: string]>([
  ['no row accepts', [1, 'ZORB.ETH'], undefined],
  ['needs a code for its first withdrawal', [1, 'ZORB.ETH'], `ETH|${eth}`],
  ['no row accepts', [1, 'ZORB.ETH'], '99'],
  ['marble-21 has no such memo', [20, 'ZORB.USDT'], `03|ETH|${eth}`, 'marble-21'],
  ['names ETH, but the payment is in ZORB.USDT', [20, 'ZORB.USDT'], `03|ETH|${eth}`],
  ['no address for ETH', [1, 'ZORB.ETH'], `03|ETH|${btc}`],
  ['less than the minimum of 0.05 ETH', [0.04999999, 'ZORB.ETH'], `03|ETH|${eth}`],
  ['ZORB.ETC cannot be withdrawn', [1, 'ZORB.ETC'], `03|ETC|${eth}`, 'tide-runner-5'],
])('a payment that cannot be assigned is kept: %s', (reason, amount, memo, from = 'harbor-7') => {
  for (const [coin, address] of [
    ['ETH', eth],
    ['ETH', btc],
  ])
    issue(`03|${coin}|${address}`)
  issue(`03|ETC|${eth}`, 'tide-runner-5')
  send(amount, memo, from)
  expect(payouts()).toEqual([])
  expect(world.desk.unassigned).toMatchObject([
    { payer: from, payee: 'zorb-main', memo: memo ?? '', reason: expect.stringContaining(reason) },
  ])
})

test('payments between other accounts are not read', () => {
  send([1, 'ZORB.USDT'], 'for lunch', 'harbor-7', 'marble-21')
  expect(world.desk.unassigned).toEqual([])
})
