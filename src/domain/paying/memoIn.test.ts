import { expect, test } from 'vitest'
import { memoIn } from './memoIn'

test.each([
  ['\u202e54321', '54321'],
  ['\ufffc88\u200b213\xad', '88213'],
  ['👨\u200d👩\u200d👧 ❤\ufe0f', '👨\u200d👩\u200d👧 ❤\ufe0f'],
])('the memo %j is %j', (typed, memo) => {
  expect(memoIn(typed)).toBe(memo)
})
