import { expect, test } from 'vitest'
import { gatewayFeeText, partnerFee } from './gatewayFee'

test.each([
  [1, 0.002, '0.2%'],
  [1, '0.012', '1.2%'],
  [2, '5', '5 RMC'],
  ['1', '5', '5 RMC'],
  [undefined, 1e-7, '0.0000001 RMC'],
  [1, null, undefined],
])('a fee of type %j and %j reads %s', (gateFeeType, gateFee, fee) => {
  expect(gatewayFeeText({ gateFeeType, gateFee }, 'RMC')).toBe(fee)
})

test('without a unit a fixed fee is a bare number', () => {
  expect(gatewayFeeText({ gateFeeType: 2, gateFee: 5 })).toBe('5')
})

test.each([
  ['1', undefined, undefined],
  ['1', '10', '0.010000'],
  ['1', '12345678.9', '12345.678900'],
  ['2', undefined, '0.001'],
  ['2', '10', '0.001'],
])('the partner takes a fee of type %s for %s KVQ: %s', (gateFeeType, amount, fee) => {
  expect(partnerFee({ gateFee: '0.001', gateFeeType }, amount)).toBe(fee)
})
