import { expect, test } from 'vitest'
import { isCleanInput } from './isCleanInput'

test.each([
  ['', true],
  ['陈 晓', true],
  ['a&b=%20"\'', true],
  [-0.5, true],
  ['1 < 2', false],
  ['b>', false],
  ['two  blanks', false],
  [' before', false],
  ['after ', false],
  ['a\tb', false],
  ['a\nb', false],
  ['a\u00a0b', false],
])('the services take %j: %s', (value, isClean) => expect(isCleanInput(value)).toBe(isClean))
