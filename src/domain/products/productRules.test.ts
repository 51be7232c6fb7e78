import { amountError, atLeast, withinBalance } from '@domain/money/amountRules'
import { expect, test } from 'vitest'
import { outsideRules } from './outsideRules'
import { productRules, wholeAmount } from './productRules'
import { text } from './text'

const whole = text('webapp.home.newComer.fundDeposit6')
const rules = [atLeast(10, minimum => `at least ${minimum}`), wholeAmount(), withinBalance('too much')]

test.each([
  [undefined, 'missing', 'missing'],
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
  const errorOf = (checks: Partial<Parameters<typeof productRules>[0]>) =>
    amountError(typed, { balance: 900, rules: productRules({ missing: 'missing', ...checks }) })
  expect(errorOf({})).toBe(plain)
  expect(errorOf({ rules })).toBe(ruled)
  expect(errorOf({ rules, closed: 'closed' })).toBe('closed')
})

test('without a known balance nothing is too much', () => {
  expect(amountError('1500', { rules: productRules({ missing: '', rules }) })).toBeUndefined()
})

test.each([
  ['', 10, '最小提现数量为 10'],
  ['', null, '请输入正确的数量，最多五位小数'],
  ['9.99', null, undefined],
  ['-20', 10, '最小提现数量为 10'],
  ['0', 0, '最小提现数量为 0'],
  ['9.99', '1e1', '最小提现数量为 10'],
  ['50.00001', 10, '余额不足'],
  ['abc', 10, '请输入正确的数量，最多五位小数'],
  ['1.123456', 0, '请输入正确的数量，最多五位小数'],
  ['5.', 0, '请输入正确的数量，最多五位小数'],
  ['.5', 0, undefined],
  ['50', 10, undefined],
])('"%s" with a minimum of %s, to an outside address: %s', (typed, minimum, error) => {
  expect(amountError(typed, { balance: 50, rules: outsideRules(minimum) })).toBe(error)
})
