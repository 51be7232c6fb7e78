import fc from 'fast-check'
import { expect, test } from 'vitest'
import { numberText } from './format'
import { IntlActions } from './IntlActions'

test.each([
  ['1234.5', 0, 2, '1,234.5'],
  ['1234.5', 2, 4, '1,234.50'],
  ['0.005', 2, 2, '0.01'],
  ['-0.125', 0, 2, '-0.13'],
  [1234567, 0, 0, '1,234,567'],
  // More digits than a number holds.
  ['1000000000000000.00000001', 0, 8, '1,000,000,000,000,000.00000001'],
] as const)('%s with %i to %i decimals reads %4$s', (value, minimum, maximum, expected) => {
  expect(numberText(value, minimum, maximum)).toBe(expected)
})

test("every digit is that of the platform's own formatter", () => {
  const decimals = fc.stringMatching(/^-?\d{1,24}(\.\d{1,24})?(e-?\d{1,2})?$/)
  const numbers = fc.double({ noNaN: true, noDefaultInfinity: true }).filter(value => !Object.is(value, -0))
  const figures = fc.oneof(
    decimals,
    numbers,
    fc.integer(),
    fc.integer({ max: 99_999 }).map(cents => cents / 100),
  )
  const places = fc.tuple(fc.nat({ max: 10 }), fc.nat({ max: 10 }))
  fc.assert(
    fc.property(figures, places, (value, [minimum, more]) => {
      const digits = { minimumFractionDigits: minimum, maximumFractionDigits: minimum + more }
      const expected = new Intl.NumberFormat('en-US', digits).format(value as number)
      expect(numberText(value, minimum, minimum + more)).toBe(expected)
    }),
    { numRuns: 3000 },
  )
})

test('digits read the same in every language', async () => {
  for (const code of ['en', 'hant', 'ko', 'jp', 'id', 'vn'] as const) {
    await IntlActions.switchLocale(code)
    expect(numberText('1234.5', 0, 2)).toBe('1,234.5')
  }
})
