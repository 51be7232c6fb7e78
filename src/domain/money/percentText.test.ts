import { expect, test, vi } from 'vitest'
import { coinCode } from './assetName'
import { gateFeeText, percentText } from './percentText'

test('rates and fees are exact', () => {
  expect([0.07, '0.002', 1].map(percentText)).toEqual(['7%', '0.2%', '100%'])
  expect([gateFeeText(1, 0.002), gateFeeText('1', '0.002'), gateFeeText(2, '5'), gateFeeText(0, 1e-7)]).toEqual([
    '0.2%',
    '0.2%',
    '5',
    '0.0000001',
  ])
})

test('a coin has the same code in every language', () => {
  expect(['ZORB.USDT', 'ZORB.ZTK1', 'BTS', 'TRADE.XYZ'].map(coinCode)).toEqual(['USDT', 'ZTK1', 'BTS', 'XYZ'])
})

test('without test assets no prefix hides another one', async () => {
  vi.stubEnv('VITE_TEST_PREFIX', '')
  vi.resetModules()
  const { coinCode } = await import('./assetName')
  expect(coinCode('ZORB.USDT')).toBe('USDT')
  vi.unstubAllEnvs()
})
