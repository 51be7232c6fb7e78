import { expect, test } from 'vitest'
import { amountError, anAmount, atLeast, withinBalance } from './amountRules'

const rules = [anAmount('no number'), atLeast('0.1', minimum => `at least ${minimum} BTC`), withinBalance('too much')]

test.each([
  ['1,5', undefined, 'no number'],
  // An emptied field counts as 0.
  ['', undefined, 'at least 0.1 BTC'],
  ['0', undefined, 'at least 0.1 BTC'],
  ['0.09999999', undefined, 'at least 0.1 BTC'],
  ['0.1', undefined, undefined],
  ['3', '2.99999', 'too much'],
  ['2.999999', '2.99999', undefined],
])('"%s" with a balance of %s: %s', (typed, balance, error) => {
  expect(amountError(typed, { precision: 5, balance, rules })).toBe(error)
})
