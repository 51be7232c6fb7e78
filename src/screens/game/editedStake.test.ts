import { expect, test } from 'vitest'
import { editedStake } from './editedStake'

test.each([
  ['25', 1204.58, 25],
  ['10.5', 1204.58, 10],
  ['1205', 1204.58, 1204],
  ['5001', 1204.58, 1204],
  ['5001', 80_000, 5000],
  ['4999', 80_000, 4999],
  ['', 1204.58, 0],
  ['1,000', 1204.58, 1000],
  // An emptied field shows 0, and the next text comes after it.
  ['01,000', 1204.58, 1000],
  ['9'.repeat(400), 80_000, 5000],
  ['25', 0, 0],
  // No amounts.
  ['-5', 1204.58, 10],
  ['12abc', 1204.58, 10],
  ['0x10', 1204.58, 10],
])('"%s" with a balance of %d stakes %i', (text, balance, stake) =>
  expect(editedStake({ stake: 10 }, text, balance).stake).toBe(stake),
)
