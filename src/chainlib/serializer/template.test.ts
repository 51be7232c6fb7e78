import { afterEach, expect, it, vi } from 'vitest'
import { ops, template } from '.'
import { NumberUtils } from './NumberUtils'

afterEach(() => vi.restoreAllMocks())

it('prints a record indented and in one line', () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => undefined)
  template(ops.asset)
  expect(log.mock.calls).toEqual([
    ['{\n    "amount": "0",\n    "asset_id": "1.3.0"\n}'],
    ['{"amount":"0","asset_id":"1.3.0"}'],
  ])
})

it.each([
  ['12.34', 3, '12340'],
  ['007', 2, '700'],
  ['0.05', 3, '050'],
  ['.', 2, '00'],
  ['0', 0, ''],
  [' 5 ', 2, '500'],
  [2n ** 64n, 0, '18446744073709551616'],
])('%s with %d implied places is %s', (number, precision, text) => {
  expect(NumberUtils.toImpliedDecimal(number, precision)).toBe(text)
})

it.each([
  [12.5, 0, 'Too many decimal digits in 12.5 to create an implied decimal of 0'],
  ['-5', 2, 'Invalid decimal number -5'],
  [0.0000001, 9, 'Invalid decimal number 1e-7'],
  [2 ** 53, 0, 'overflow'],
  [Number.NaN, 0, 'overflow'],
])('%s with %d implied places is refused', (number, precision, message) => {
  expect(() => NumberUtils.toImpliedDecimal(number, precision)).toThrow(new Error(message))
})
