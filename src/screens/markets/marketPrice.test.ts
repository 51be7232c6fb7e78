import type { ChainAsset } from '@chainlib/chain/objects'
import type { MarketStats } from '@domain/market/marketStats'
import { expect, test } from 'vitest'
import { changeFigure, exchangingDecimals, marketPrice, priceFigure, referencePrice } from './marketPrice'

const asset = (id: string, precision: number, [own, core]: [own: number, core: number]) => {
  const core_exchange_rate = { base: { amount: own, asset_id: id }, quote: { amount: core, asset_id: '1.3.0' } }
  return { id, symbol: id, precision, options: { core_exchange_rate } } as ChainAsset
}
const pair = { base: asset('1.3.4', 2, [100, 1]), quote: asset('1.3.5', 4, [10_000, 3]) }
const quiet: MarketStats = { change: '0.00', volumeBase: 0, volumeQuote: 0, close: undefined, latestPrice: undefined }
const close = { base: { amount: 250, asset_id: '1.3.4' }, quote: { amount: 5_000, asset_id: '1.3.5' } }

test('the price is that of the latest trade, else that of the last hour with one', () => {
  expect(marketPrice({ ...quiet, latestPrice: 7, close }, pair)).toBe(7)
  expect(marketPrice({ ...quiet, close }, pair)).toBe(5)
  expect(marketPrice(quiet, pair)).toBeUndefined()
})

test('without trades the rates for fees give a price, unless one is empty', () => {
  expect(referencePrice(pair)).toBe(3)
  expect(referencePrice({ ...pair, quote: asset('1.3.5', 4, [0, 0]) })).toBeUndefined()
})

test.each([
  [6543.219, '6,543.22'],
  [1000, '1,000'],
  [12.5, '12.5'],
  [12.34567, '12.3457'],
  [10, '10'],
  [0.00012345678, '0.000123'],
  [0.0000000012345, '0.00000000123'],
  [Number.NaN, ''],
])('the price %d reads "%s"', (price, shown) => expect(priceFigure(price, exchangingDecimals)).toBe(shown))

test.each([
  ['1.50', '+1.50%', '1.50%'],
  ['-0.57', '-0.57%', '-0.57%'],
  ['0.00', '0.00%', '0.00%'],
  ['1234.50', '+1,234.50%', '1,234.50%'],
])('the change %s reads "%s", or "%s" without a plus', (change, withPlus, without) => {
  expect([changeFigure(change, true), changeFigure(change, false)]).toEqual([withPlus, without])
})
