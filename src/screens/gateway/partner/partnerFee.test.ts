import { expect, test } from 'vitest'
import { partnerFee } from './partnerFee'

const gate = { coinType: 'QC', intermediateAccount: 'bridge', gateFee: '0.001' }

test.each([
  ['1', undefined, ''],
  ['1', '10', '0.010000'],
  ['1', '12345678.9', '12345.678900'],
  ['2', undefined, '0.001'],
  ['2', '10', '0.001'],
])('a fee of type %s for %s KVQ is "%s"', (gateFeeType, amount, fee) => {
  expect(partnerFee({ ...gate, gateFeeType }, amount)).toBe(fee)
})
