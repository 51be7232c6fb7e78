import { text } from '@core/i18n/text'
import Big from 'big.js'
import { expect, test } from 'vitest'
import { anAmount, atLeast, enteredAmount, firstRefusal, withinBalance } from './amountRules'

const no = text('app.unexpected_error')
const rules = [
  anAmount('app.unexpected_error'),
  atLeast('0.1', 'app.unexpected_error', ' BTC'),
  withinBalance('app.unexpected_error'),
]

test.each([
  ['', 5, undefined, no],
  ['1,5', 5, undefined, no],
  ['0', 5, undefined, `${no}0.1 BTC`],
  ['0.09999999', 5, undefined, `${no}0.1 BTC`],
  ['0.1', 5, undefined, undefined],
  ['3', 5, '2.99999', no],
  ['2.999999', 5, '2.99999', undefined],
])('"%s" at precision %i with a balance of %s: %s', (typed, precision, balance, refusal) => {
  const entered = {
    amount: enteredAmount(typed, precision),
    balance: balance === undefined ? undefined : new Big(balance),
  }
  expect(firstRefusal(rules, entered)).toBe(refusal)
})
