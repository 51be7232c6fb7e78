import { expect, test } from 'vitest'
import { isNewerVersion } from './isNewerVersion'

test.each([
  ['1.1.6', true],
  ['1.1.5', false],
  ['1.1.10', true],
  ['1.2', true],
  ['2', true],
  ['1.1.5.1', true],
  ['1.1.5.0', false],
  ['1.0.9', false],
  ['', false],
])('"%s" is newer than 1.1.5: %s', (version, expected) => {
  expect(isNewerVersion(version, '1.1.5')).toBe(expected)
})
