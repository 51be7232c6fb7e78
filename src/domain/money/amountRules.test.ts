import Big from 'big.js'
import { expect, test } from 'vitest'
import { anAmount, atLeast, enteredAmount, firstRefusal, withinBalance } from './amountRules'

const rules = [anAmount('no number'), atLeast('0.1', 'at least ', ' BTC'), withinBalance('too much')]

test.each([
  ['', 5, undefined, 'no number'],
  ['1,5', 5, undefined, 'no number'],
  ['0', 5, undefined, 'at least 0.1 BTC'],
  ['0.09999999', 5, undefined, 'at least 0.1 BTC'],
  ['0.1', 5, undefined, undefined],
  ['3', 5, '2.99999', 'too much'],
  ['2.999999', 5, '2.99999', undefined],
])('"%s" at precision %i with a balance of %s: %s', (typed, precision, balance, refusal) => {
  const entered = {
    amount: enteredAmount(typed, precision),
    balance: balance === undefined ? undefined : new Big(balance),
  }
  expect(firstRefusal(rules, entered)).toBe(refusal)
})
