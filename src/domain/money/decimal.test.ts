import fc from 'fast-check'
import { expect, test } from 'vitest'
import { Asset } from './Asset'
import { cutDecimals, fromChainAmount, toChainAmount } from './decimal'

test.each([
  ['2.3', 5, 230000n],
  ['8.2', 5, 820000n],
  ['5.', 2, 500n],
  ['0.123', 2, 12n],
  ['007', 0, 7n],
  ['1000000000000000', 0, 1_000_000_000_000_000n],
  ['1,5', 5, undefined],
  ['12abc', 5, undefined],
  ['-1', 5, undefined],
  ['1e3', 5, undefined],
  ['.', 5, undefined],
  ['', 5, undefined],
])('%s at precision %i is %s', (text, precision, units) => {
  expect(toChainAmount(text, precision)).toBe(units)
})

test('what was typed comes back digit for digit, for every precision and up to the largest supply', () => {
  const amounts = fc.record({ precision: fc.integer({ min: 0, max: 12 }), units: fc.bigInt(0n, 10n ** 15n) })
  fc.assert(
    fc.property(amounts, ({ precision, units }) => {
      const typed = fromChainAmount(units, precision)
      expect(toChainAmount(typed, precision)).toBe(units)
      expect(typed).toMatch(/^(0|[1-9]\d*)(\.\d*[1-9])?$/)
      const amount = new Asset({ real: typed, precision })
      expect(amount.amount).toBe(Number(units))
      expect(amount.getAmount({ real: true })).toBe(Number(typed))
    }),
  )
})

test.each([
  [1.23456789, 4, '1.2345'],
  [1.2, 4, '1.2'],
  [1.5e-7, 7, '0.0000001'],
  [-1.99, 0, '-1'],
  ['12.5', 0, '12'],
])('%s keeps at most %i decimals: %s', (value, places, text) => {
  expect(cutDecimals(value, places)).toBe(text)
})
