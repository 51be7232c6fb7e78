import type { ChainAsset } from '@chainlib/chain/objects'
import { expect, test } from 'vitest'
import { tilePrice } from './tilePrice'

const asset = (symbol: string, precision: number) => ({ symbol, precision }) as ChainAsset

test.each([
  [1_234.5678, 'CNY', 4, '1,235'],
  [1_000, 'CNY', 4, '1,000'],
  [12.34568, 'CNY', 4, '12.35'],
  [10, 'CNY', 4, '10'],
  [0.5, 'CNY', 4, '0.5'],
  [0.12345679, 'CNY', 4, '0.12346'],
  [0.12345679, 'CNY', 8, '0.123457'],
  [0.12345679, 'BTC', 8, '0.12345679'],
])('%d %s with %i decimals reads %s', (price, symbol, precision, text) => {
  const close = {
    base: { amount: Math.round(price * 10 ** 8), asset_id: '1.3.1' },
    quote: { amount: 10 ** (8 - precision), asset_id: '1.3.2' },
  }
  expect(tilePrice(close, { base: asset(symbol, precision), quote: asset('BTS', 0) })).toBe(text)
})
