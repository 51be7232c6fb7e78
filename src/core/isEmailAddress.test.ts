import { expect, test } from 'vitest'
import { isEmailAddress } from './isEmailAddress'

test.each([
  ['a@b.c', true],
  ['first.last+shop@my-host.Example.com', true],
  ['林@例子.中国', true],
  ['', false],
  ['a@b', false],
  ['@b.c', false],
  ['a@b@c.d', false],
  ['a@b..c', false],
  ['a@b.c.', false],
  ['a b@c.d', false],
  ['a@b.c ', false],
])('"%s": %s', (text, isAddress) => {
  expect(isEmailAddress(text)).toBe(isAddress)
})
