import Big from 'big.js'
import * as v from 'valibot'
import { expect, test } from 'vitest'
import { gameOrder } from './gameOrder'
import { floatOf, floatTotal, rateText, stakeTotal } from './positions'

const order = (fields: object) => v.parse(gameOrder, { amount: 10, earn: 18.25, open: 94_320.1, ...fields })
const rise = order({ guessType: 0 })
const fall = order({ guessType: 1, amount: 20, earn: 36.555 })

test.each([
  ['a rise, and the price is higher', rise, '94320.2', '8.25'],
  ['a rise, and the price is lower', rise, '94320', '-10'],
  ['a fall, and the price is lower', fall, '94320', '16.555'],
  ['a fall, and the price is higher', fall, '94320.2', '-20'],
  ['a rise, and the price is the same', rise, '94320.10', undefined],
  ['a rise, and there is no price', rise, undefined, undefined],
  ['a rise whose first price is unknown', order({ open: null }), '94320', undefined],
  ['a rise whose first price cannot be read', order({ open: '94,320.1', earnRate: '82,5' }), '94320', undefined],
])('guessed %s', (_, position, price, float) => {
  expect(floatOf(position, price === undefined ? undefined : new Big(price))?.toFixed()).toBe(float)
})

test('totals are exact, and "0" while no price has moved', () => {
  expect(floatTotal([rise, fall], new Big(94_321))).toBe('-11.75')
  expect(floatTotal([rise, fall], new Big(94_320))).toBe('6.56')
  expect([floatTotal([rise, fall], undefined), floatTotal([], new Big(1))]).toEqual(['0', '0'])
  expect(stakeTotal([order({ amount: 0.1 }), order({ amount: 0.2 })])).toBe('0.3')
})

test.each([
  [0.825, '82.50%'],
  [0.07, '7.00%'],
  [0.00005, '0.01%'],
  [0, '0.00%'],
  [undefined, '--'],
])('the rate %d reads %s', (rate, text) => expect(rateText(rate)).toBe(text))
