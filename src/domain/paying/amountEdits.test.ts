import { expect, test } from 'vitest'
import { cursorBefore, editedAmount, isNoAmount, pastComma, shownAmount } from './amountEdits'

test.each([
  ['1234567.891', '1,234,567.891'],
  ['.5', '0.5'],
  ['12.', '12.'],
  ['0', '0'],
  ['000', '000'],
  ['0500', '0500'],
  ['1,5', '1,5'],
  ['12abc', '12abc'],
])('%s shows as %s', (amount, shown) => {
  expect(shownAmount(amount)).toBe(shown)
})

test('only what cannot become an amount by typing on is called none', () => {
  const texts = ['', '.', '.5', '1,5', '1.2.3', '12abc', '1,500']
  expect(texts.filter(isNoAmount)).toEqual(['1,5', '1.2.3', '12abc'])
})

test.each([
  ['a digit behind a group', '1,234', '1,2345', '5', '12345'],
  ['a deleted digit', '1,234', '1,23', '', '123'],
  ['a slip that an input method takes back', '12345..', '12,345.', '5.', '12345.'],
  ['a typed comma', '1', '1,', ',', '1,'],
  ['a digit behind a typed comma', '1,', '1,5', '5', '1,5'],
  ['a pasted decimal comma in place of an amount', '1,234.5', '1,5', '1,5', '1,5'],
  ['a pasted amount', '', '12,500.25', '12,500.25', '12,500.25'],
])('%s: %s becomes %s', (_, shown, edited, inserted, amount) => {
  expect(editedAmount(shown, edited, inserted)).toBe(amount)
})

test.each([
  ['1,234', '1234', 1, false, ['234', 0]],
  ['1,234', '1234', 1, true, ['134', 1]],
  ['1,234', '1,23', 4, false, ['1,23', 4]],
  ['1,5', '15', 1, false, ['15', 1]],
  ['99,999', '80.29', 5, false, ['80.29', 5]],
  ['1,234', '5678', 4, false, ['5678', 4]],
] as const)('%s, edited to %s at %i, is what remains without the next digit (forward: %s)', (...edit) => {
  const [shown, edited, cursor, isForward, result] = edit
  expect(pastComma(shown, edited, cursor, isForward)).toEqual(result)
})

test.each([
  ['234', '1,234', 1],
  ['4,567', '1,234,567', 4],
  ['', '12,345', 6],
  ['12,345', '12,345', 0],
])('with %j to come, the cursor in %s is at %i', (rest, shown, cursor) => {
  expect(cursorBefore(rest, shown)).toBe(cursor)
})
