import { assetWithRate } from '@testing/feeObjects'
import { expect, test } from 'vitest'
import { listTransferAssets } from './listTransferAssets'

const none = new Map<string, bigint>()
const payer = {
  balances: [
    ['1.3.113', 5n],
    ['1.3.20', 0n],
    ['1.3.7', 9n],
    ['1.3.0', 1n],
  ].map(([id, amount]) => ({ id: `2.5.${id}`, asset: String(id), amount: BigInt(amount ?? 0) })),
  onOrder: none,
  collateral: none,
  debt: none,
}

test('lists what the payer holds, and for fees only what has a rate', () => {
  const known = [assetWithRate('1.3.0', 1, 1), assetWithRate('1.3.7', 0, 0)]
  expect(listTransferAssets(payer, known)).toEqual({
    assets: ['1.3.0', '1.3.7', '1.3.113'],
    feeAssets: ['1.3.0', '1.3.113'],
  })
  expect(listTransferAssets(undefined, known)).toEqual({ assets: [], feeAssets: ['1.3.0'] })
})
