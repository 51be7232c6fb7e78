import { expect, test } from 'vitest'
import { balanceRows } from './balanceRows'

test('lists what is held or on order, hidden assets last', () => {
  const holdings = {
    balances: [
      { id: '2.5.1', asset: '1.3.1', amount: 5n },
      { id: '2.5.2', asset: '1.3.2', amount: 0n },
      { id: '2.5.3', asset: '1.3.3', amount: 0n },
      { id: '2.5.4', asset: '1.3.4', amount: 7n },
    ],
    onOrder: new Map([
      ['1.3.3', 2n],
      ['1.3.4', 1n],
      ['1.3.9', 4n],
    ]),
    collateral: new Map(),
    debt: new Map(),
  }
  expect(balanceRows(holdings, ['1.3.1'])).toEqual([
    { id: '2.5.3', asset: '1.3.3', isEmpty: true, onOrder: 2n, isHidden: false },
    { id: '2.5.4', asset: '1.3.4', isEmpty: false, onOrder: 1n, isHidden: false },
    { id: '2.5.1', asset: '1.3.1', isEmpty: false, onOrder: 0n, isHidden: true },
  ])
})
