import { assetWithRate, globalsWithFees } from '@testing/feeObjects'
import { describe, expect, test } from 'vitest'
import { estimateFee, feeIn } from './fees'

describe('an estimate', () => {
  test.each([
    ['', 10_000, 20_000],
    ['', 5_000, 10_000],
    ['abc', 10_000, 20_092],
    ['中', 10_000, 20_092],
    ['a'.repeat(12), 10_000, 20_108],
  ])('with the memo "%s" at scale %i is %d', (memo, scale, fee) => {
    expect(estimateFee('transfer', globalsWithFees(scale), memo)).toBe(fee)
  })

  test('is an error for what the schedule does not name', () => {
    expect(() => estimateFee('account_create', globalsWithFees())).toThrow('account_create')
  })
})

test.each([
  [assetWithRate('1.3.9', 1, 2), 3, 2],
  [assetWithRate('1.3.9', 1, 2), 0, 1],
  [assetWithRate('1.3.0', 1, 1), 2.5, 3],
  [assetWithRate('1.3.9', 0, 0), 3, undefined],
])('in another asset a fee is rounded up and never nothing', (feeAsset, coreFee, fee) => {
  expect(feeIn(feeAsset, coreFee)).toBe(fee)
})
