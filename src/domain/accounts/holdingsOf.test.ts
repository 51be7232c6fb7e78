import { expect, test } from 'vitest'
import { holdingsOf, ownsNothing } from './holdingsOf'

const price = (base: string, quote: string) => ({
  base: { amount: 1, asset_id: base },
  quote: { amount: 1, asset_id: quote },
})

test('orders and positions are summed by asset, exactly, and balances keep their places', () => {
  const position = { call_price: price('1.3.0', '1.3.121') }
  const holdings = holdingsOf([
    { id: '2.5.9', asset_type: '1.3.121', balance: 0 },
    { id: '2.5.2', asset_type: '1.3.0', balance: '9007199254740993' },
    { id: '1.7.1', for_sale: '9007199254740993', sell_price: price('1.3.0', '1.3.121') },
    { id: '1.7.2', for_sale: 2, sell_price: price('1.3.0', '1.3.4') },
    { id: '1.7.3', for_sale: 5, sell_price: price('1.3.4', '1.3.0') },
    { id: '1.8.1', ...position, collateral: 700, debt: 30 },
    { id: '1.8.2', ...position, collateral: 7, debt: 3 },
    undefined,
    null,
  ])
  expect(holdings).toEqual({
    isComplete: false,
    balances: [
      { id: '2.5.9', asset: '1.3.121', amount: 0n },
      { id: '2.5.2', asset: '1.3.0', amount: 9007199254740993n },
    ],
    onOrder: new Map([
      ['1.3.0', 9007199254740995n],
      ['1.3.4', 5n],
    ]),
    collateral: new Map([['1.3.0', 707n]]),
    debt: new Map([['1.3.121', 33n]]),
  })
})

test.each([
  ['empty balances', true, [{ id: '2.5.9', asset_type: '1.3.121', balance: 0 }]],
  ['a coin beside an empty balance', false, [0, 1].map(balance => ({ id: '2.5.9', asset_type: '1.3.121', balance }))],
  ['a coin on order', false, [{ id: '1.7.1', for_sale: 5, sell_price: price('1.3.0', '1.3.121') }]],
  ['a pledged coin', false, [{ id: '1.8.1', call_price: price('1.3.0', '1.3.121'), collateral: 7, debt: 3 }]],
  ['a balance that is still being read', false, [undefined]],
])('whether an account with %s owns nothing: %s', (_, nothing, objects) => {
  expect(ownsNothing(holdingsOf(objects))).toBe(nothing)
})
