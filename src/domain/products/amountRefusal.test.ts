import { atLeast, withinBalance } from '@domain/money/amountRules'
import { expect, test } from 'vitest'
import { amountRefusal, plainDecimal, wholeAmount } from './amountRefusal'
import { text } from './text'

const whole = text('webapp.home.newComer.fundDeposit6')
const rules = [atLeast(10, 'at least '), wholeAmount, withinBalance('too much')]

test.each([
  ['', 'missing', 'missing'],
  [' ', 'missing', 'missing'],
  ['0.00', 'missing', 'missing'],
  ['-5', 'missing', 'missing'],
  ['1e3', 'missing', whole],
  ['12abc', 'missing', whole],
  ['9.5', undefined, 'at least 10'],
  ['10.5', undefined, whole],
  ['12.0', undefined, undefined],
  ['1,500', undefined, 'too much'],
  ['900.1', undefined, whole],
])('"%s": %s, or with the rules of the game wallet: %s', (typed, plain, ruled) => {
  const checks = { balance: 900, closed: undefined, missing: 'missing' }
  expect(amountRefusal(typed, { ...checks, rules: [] })).toBe(plain)
  expect(amountRefusal(typed, { ...checks, rules })).toBe(ruled)
  expect(amountRefusal(typed, { ...checks, rules, closed: 'closed' })).toBe('closed')
})

test('without a known balance nothing is too much', () => {
  expect(amountRefusal('1500', { balance: undefined, closed: undefined, missing: '', rules })).toBeUndefined()
})

test('a plain decimal has neither signs nor leading zeros', () => {
  const refused = ['0', '0.5', '10', '', '010', '.5', '1.', '1e3', '1,000', ' 1', '-1'].filter(plainDecimal)
  expect(refused).toEqual(['', '010', '.5', '1.', '1e3', '1,000', ' 1', '-1'])
})
