import { expect, test } from 'vitest'
import { plainNumber } from './plainNumber'

test.each([
  [12480.5, '12480.5'],
  [1e-7, '0.0000001'],
  [1e21, '1000000000000000000000'],
  ['12.50', '12.50'],
  ['1E-7', '0.0000001'],
  ['--', '--'],
  [null, '--'],
])('%j reads %s', (value, text) => expect(plainNumber(value)).toBe(text))
