import type { ChainAsset, PriceRatio } from '@chainlib/chain/objects'
import { expect, test } from 'vitest'
import { convertPrice, convertValue, get_asset_price } from './convert'
import { flatten_orderbookchart_highcharts, getMarketName, peggedAsset } from './market'

const rate = (asset: string, own: number, core: number): PriceRatio => ({
  base: { asset_id: asset, amount: own },
  quote: { asset_id: '1.3.0', amount: core },
})
const bts = { id: '1.3.0', symbol: 'BTS', options: { core_exchange_rate: rate('1.3.0', 1, 1) } } as ChainAsset
const usd = {
  id: '1.3.121',
  symbol: 'USD',
  options: { core_exchange_rate: rate('1.3.121', 1, 2) },
  bitasset: { options: { short_backing_asset: '1.3.0' } },
} as ChainAsset

test('a market has one name, whichever way round', () => {
  expect(getMarketName({ base: bts, quote: usd })).toEqual({ marketName: 'USD_BTS', first: usd, second: bts })
  expect(getMarketName({ base: usd, quote: bts }).marketName).toBe('USD_BTS')
  // By number: as texts, "1.3.9" comes after "1.3.121".
  expect(getMarketName({ base: { ...bts, id: '1.3.9' }, quote: usd }).marketName).toBe('USD_BTS')
})

test('the asset that the other one backs is found on either side', () => {
  expect(peggedAsset({ base: bts, quote: usd })).toBe(usd)
  expect(peggedAsset({ base: usd, quote: bts })).toBe(usd)
  expect(peggedAsset({ base: bts, quote: bts })).toBeUndefined()
})

test('a depth line sums up away from the spread', () => {
  const points = [
    [1, 2],
    [2, 3],
  ] as const
  expect(flatten_orderbookchart_highcharts(points, 'asks')).toEqual([
    [1, 2],
    [2, 5],
  ])
  expect(flatten_orderbookchart_highcharts(points, 'bids')).toEqual([
    [1, 5],
    [2, 3],
  ])
  expect(flatten_orderbookchart_highcharts([[2, 5]], 'asks')).toEqual([
    [2, 5],
    [3, 5],
  ])
  expect(flatten_orderbookchart_highcharts([[2, 5]], 'bids')).toEqual([
    [0, 5],
    [2, 5],
  ])
})

test('a value passes from one asset to another through the core asset', () => {
  const coin = { ...usd, id: '1.3.9', bitasset: undefined, options: { core_exchange_rate: rate('1.3.9', 4, 1) } }
  const price = convertPrice(usd, coin as unknown as ChainAsset)
  expect(convertValue(price, 10)?.toNumber()).toBe(80)
  expect(convertValue(convertPrice(bts, rate('1.3.9', 3, 2), undefined, '1.3.9'), 3)?.toNumber()).toBe(4.5)
  expect(convertValue(convertPrice(usd, usd), 7)?.toNumber()).toBe(7)
  expect(convertPrice(undefined, usd)).toBeUndefined()
})

test('an asset whose feed is empty has no value, in whatever asset', () => {
  const nothing = { amount: 0, asset_id: '1.3.0' }
  const current_feed = { settlement_price: { base: nothing, quote: nothing } }
  const unfed = { ...usd, bitasset: { ...usd.bitasset, current_feed } } as ChainAsset
  expect(convertPrice(unfed, rate('1.3.9', 3, 2), undefined, '1.3.9')).toBeUndefined()
  expect(convertPrice(bts, unfed)).toBeUndefined()
})

test('a rate of the two assets themselves needs no third one; rates without a common asset say nothing', () => {
  const direct = { base: { amount: 6, asset_id: '1.3.8' }, quote: { amount: 2, asset_id: '1.3.9' } }
  expect(convertValue(convertPrice(direct, rate('1.3.8', 1, 5), '1.3.9', '1.3.8'), 10)?.toNumber()).toBe(30)
  expect(convertValue(convertPrice(rate('1.3.8', 1, 5), direct, '1.3.8', '1.3.9'), 30)?.toNumber()).toBe(10)
  expect(convertPrice(direct, rate('1.3.7', 1, 5), '1.3.9', '1.3.7')).toBeUndefined()
})

test('a price counts whole units', () => {
  expect(get_asset_price(200, { precision: 2 }, 1000, { precision: 3 })).toBe(2)
  expect(get_asset_price(200, { precision: 2 }, 1000, { precision: 3 }, true)).toBe(0.5)
})
