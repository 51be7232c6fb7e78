import { expect, test, vi } from 'vitest'
import { coinCode } from './assetName'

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
