import { expect, test } from 'vitest'
import { memoIn } from './memoIn'

test.each([
  ['\u202e54321', '54321'],
  ['\ufffc88\u200b213\xad', '88213'],
  ['für 88\u200c21\u200d3\ufe0f', 'für 88213'],
  ['می\u200cخواهم 1\ufe0f\u20e3', 'می\u200cخواهم 1\ufe0f\u20e3'],
  ['👨\u200d👩\u200d👧 ❤\ufe0f', '👨\u200d👩\u200d👧 ❤\ufe0f'],
])('the memo %j is %j', (typed, memo) => {
  expect(memoIn(typed)).toBe(memo)
})
