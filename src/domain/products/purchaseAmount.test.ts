import { expect, test } from 'vitest'
import { purchaseAmount } from './purchaseAmount'

test.each([
  ['100', '100'],
  ['1,200', '1200'],
  ['200.00', '200'],
  ['', undefined],
  ['0', undefined],
  ['-100', undefined],
  ['150', undefined],
  ['100.01', undefined],
  ['1e3', undefined],
])('"%s" buys for %s', (typed, amount) => expect(purchaseAmount(typed)).toBe(amount))
