import type { ChainAsset, GlobalProperties, PriceRatio } from '@chainlib/chain/objects'
import { describe, expect, test } from 'vitest'
import { estimateFee, feeIn } from './fees'

const globals = (scale = 10_000) =>
  ({
    id: '2.0.0',
    parameters: { current_fees: { parameters: [[0, { fee: 20_000, price_per_kbyte: 1_024 }]], scale } },
  }) as unknown as GlobalProperties

const coreRate = (own: string, ownAmount: number, coreAmount: number): PriceRatio => ({
  base: { asset_id: '1.3.0', amount: coreAmount },
  quote: { asset_id: own, amount: ownAmount },
})

const asset = (id: string, ownAmount: number, coreAmount: number) =>
  ({
    id,
    dynamic_asset_data_id: id.replace('1.3', '2.3'),
    options: { core_exchange_rate: coreRate(id, ownAmount, coreAmount) },
  }) as ChainAsset

describe('an estimate', () => {
  test.each([
    ['', 10_000, 20_000],
    ['', 5_000, 10_000],
    ['abc', 10_000, 20_092],
    ['中', 10_000, 20_092],
    ['a'.repeat(12), 10_000, 20_108],
  ])('with the memo "%s" at scale %i is %d', (memo, scale, fee) => {
    expect(estimateFee('transfer', globals(scale), memo)).toBe(fee)
  })

  test('is nothing until the schedule is known, and an error for what it does not name', () => {
    expect(estimateFee('transfer', undefined)).toBe(0)
    expect(() => estimateFee('account_create', globals())).toThrow('account_create')
  })
})

test.each([
  [asset('1.3.9', 1, 2), 3, 2],
  [asset('1.3.9', 1, 2), 0, 1],
  [asset('1.3.0', 1, 1), 2.5, 3],
  [asset('1.3.9', 0, 0), 3, undefined],
])('in another asset a fee is rounded up and never nothing', (feeAsset, coreFee, fee) => {
  expect(feeIn(feeAsset, coreFee)).toBe(fee)
})
