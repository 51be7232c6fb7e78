import type { GatewayTradePair } from '@domain/services/ZorbDexMethod'
import { expect, test } from 'vitest'
import { coinRows, depositAction, withdrawAction } from './coinRows'

const pair = (coinType: string, tradePairId: number, openRecharge = 1, openWithdraw = 1): GatewayTradePair => ({
  ...{ coinType, tradePairId, openRecharge, openWithdraw },
  ...{ rechargeMinAmount: '0.01', withdrawMinAmount: '0.02', gateFee: '1', gateFeeType: 2 },
})
const pairs = [
  pair('zorb.eth', 1),
  pair('bts', 2),
  pair('zorb.btc', 3, 0),
  pair('zorb.etc', 4, 1, 0),
  pair('zorb.bch', 5, 0, 0),
  pair('Odd.Case', 6),
  pair('zorb.ltc', 7),
]
const symbols = new Map([
  ['1.3.1', 'ZORB.BTC'],
  ['1.3.2', 'ZORB.BCH'],
  ['1.3.3', 'BTS'],
  ['1.3.4', 'ELSE'],
  ['1.3.5', 'ZORB.ETC'],
  ['1.3.6', 'ZORB.LTC'],
])
const holdings = {
  balances: [
    { id: '2.5.1', asset: '1.3.1', amount: 5n },
    { id: '2.5.2', asset: '1.3.2', amount: 5n },
    { id: '2.5.3', asset: '1.3.3', amount: 0n },
    { id: '2.5.4', asset: '1.3.4', amount: 5n },
    { id: '2.5.5', asset: '1.3.5', amount: 0n },
  ],
  onOrder: new Map([['1.3.3', 2n]]),
  collateral: new Map(),
  debt: new Map(),
}

test('held coins come first, closed and hidden ones not at all', () => {
  const rows = coinRows(pairs, { holdings, hiddenAssets: ['1.3.6'], symbols })
  expect(rows.map(({ symbol, balance, isEmpty }) => [symbol, balance, isEmpty])).toEqual([
    ['ZORB.BTC', '2.5.1', false],
    ['BTS', '2.5.3', true],
    ['ZORB.ETH', undefined, false],
    ['ZORB.ETC', undefined, false],
    ['ODD.CASE', undefined, false],
  ])
})

test('an account that the chain does not have holds none of the coins', () => {
  const rows = coinRows(pairs, { holdings: undefined, hiddenAssets: [], symbols })
  expect(rows.map(({ symbol }) => symbol)).toEqual(['ZORB.ETH', 'BTS', 'ZORB.BTC', 'ZORB.ETC', 'ODD.CASE', 'ZORB.LTC'])
  expect(rows.every(({ balance }) => balance === undefined)).toBe(true)
})

test.each([
  ['ZORB.ETH', '/rechargrCoin/zorb.eth&1&0.01', '/drv_withdraw/1'],
  ['BTS', '/btsDeposit/bts&2&0.01', '/btsWithdraw/2'],
  ['ZORB.BTC', 'gateway.deposit_closed', '/drv_withdraw/3'],
  ['ZORB.ETC', '/rechargrCoin/zorb.etc&4&0.01', 'gateway.withdraw_closed'],
  ['ODD.CASE', 'webapp.wallet.no_support', 'webapp.wallet.no_support'],
])('the buttons of %s: %s, %s', (symbol, deposit, withdrawal) => {
  const row = coinRows(pairs, { holdings: undefined, hiddenAssets: [], symbols }).find(row => row.symbol === symbol)
  if (!row) throw new Error(`no row for ${symbol}`)
  const held = { ...row, balance: '2.5.9' }
  expect([depositAction(held), withdrawAction(held)].flatMap(action => Object.values(action))).toEqual([
    deposit,
    withdrawal,
  ])
  expect(withdrawAction(row)).toEqual({ error: 'webapp.wallet.no_balance' })
})
