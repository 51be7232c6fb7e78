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

test('digits read the same in every language', async () => {
  for (const code of ['en', 'hant', 'ko', 'jp', 'id', 'vn'] as const) {
    await IntlActions.switchLocale(code)
    expect(numberText('1234.5', 0, 2)).toBe('1,234.5')
  }
})
