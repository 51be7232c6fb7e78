import type { ChainAsset } from '@chainlib/chain/objects'
import { describe, expect, test } from 'vitest'
import { formatCommaAmount } from './amountText'
import { coinName, getAssetName, replaceName } from './assetName'
import { parseDescription } from './description'
import { format_number, format_price, format_volume, format_volume_s, sortID } from './formatNumber'
import { parseAmount } from './parseAmount'
import { price_text, price_to_text } from './priceText'

test.each([
  [1234.5, 2, true, '1,234.50'],
  [1234.5, 2, false, '1,234.5'],
  [1200, 3, false, '1,200'],
  [1.005, 2, true, '1.01'],
  [-0.5, 0, true, '-1'],
  ['9007199254740993.5', 1, true, '9,007,199,254,740,993.5'],
  [Number.NaN, 2, true, ''],
  [undefined, 2, true, ''],
])('%s with %i decimals (zeros: %s) is %s', (value, decimals, zeros, text) => {
  expect(format_number(value, decimals, zeros)).toBe(text)
})

test('a price counts in the asset with the higher number, or the other way round', () => {
  const [old, young] = [
    { id: '1.3.9', symbol: 'OLD', precision: 2 },
    { id: '1.3.10', symbol: 'YOUNG', precision: 4 },
  ]
  expect(format_price(20_000, young, 800, old)).toBe('0.25000YOUNG/OLD')
  expect(format_price(800, old, 20_000, young)).toBe('0.25000YOUNG/OLD')
  expect(format_price(20_000, young, 800, old, true, true, false)).toBe('4')
})

test.each([
  [format_volume, 9999, '9,999.000'],
  [format_volume, 10_000, '10.00k'],
  [format_volume, 1_000_000, '1.00M'],
  [format_volume_s, 99_999, '100.00k'],
  [format_volume_s, 100_000, '0.10M'],
])('a volume: %o of %d is %s', (format, amount, text) => {
  expect(format(amount)).toBe(text)
})

test('ids sort by their number', () => {
  expect(['1.3.10', '1.3.9', '1.3.100'].sort((a, b) => sortID(a, b))).toEqual(['1.3.9', '1.3.10', '1.3.100'])
})

describe('a price', () => {
  const core = (precision: number) => ({ id: '1.3.0', precision })
  const coin = (precision: number, id = '1.3.7') => ({ id, precision })

  test.each([
    [coin(8), core(5), 'general', '2.00000'],
    [core(5), coin(4), 'general', '2.000000'],
    [core(5), coin(8), 'general', '2.00000000'],
    [coin(4), coin(4), 'general', '2.00000000'],
    [coin(0), coin(0), 'general', '2.00'],
    [coin(0), coin(0), 'exchange', '2.00'],
    [coin(8), coin(8, '1.3.113'), 'exchange', '2.00000'],
  ] as const)('of %o in %o by the %s rules is %s', (base, quote, rules, text) => {
    expect(price_text(2, base, quote, rules)).toBe(text)
  })

  test.each([
    [0.0000000012345, coin(5), coin(6), '0.00000000123'],
    [0.0000012, coin(8), core(5), '0.00000120'],
    [1.5, coin(0), coin(0), '1.50'],
  ])('%d shows three digits, however few decimals its pair has', (price, base, quote, text) => {
    expect(price_text(price, base, quote)).toBe(text)
  })

  test.each([
    [1234.56, 5, '1,234', '56', '000'],
    [2, 5, '2', undefined, '00000'],
    [12.345, 3, '12', '345', undefined],
    [1, 5, '1', '00000', ''],
    [0.5, 5, '0', '50000', undefined],
    [0.000123, 6, '0', '000', '123'],
    [300, 0, '300', undefined, undefined],
  ])('%d with %i decimals splits into %s, %s and %s', (price, decimals, int, dec, trailing) => {
    expect(price_to_text(price, coin(0), core(decimals))).toMatchObject({ int, dec, trailing, full: price })
  })

  test('that is infinite reads as nothing', () => {
    expect(price_to_text(Number.POSITIVE_INFINITY, coin(0), core(2))).toMatchObject({ text: '0.00', full: 0 })
    expect(price_to_text(1, undefined, core(2))).toBeUndefined()
  })
})

describe('the name of an asset', () => {
  test.each([
    ['OPEN.BTC', 'BTC', 'open.'],
    ['ZORB.USDT', 'USDT', undefined],
    ['TEST.BTC', 'BTC', undefined],
    ['100 ZORB.USDT', '100 USDT', undefined],
    ['0.5OPEN.BTC', '0.5BTC', 'open.'],
    ['USZORB.DT', 'USZORB.DT', undefined],
    ['DVZS', 'DVX2', undefined],
    ['BTS', 'BTS', undefined],
    [undefined, undefined, 'ZORB'],
  ])('%s shows as %s after %s', (symbol, name, prefix) => {
    expect(replaceName(symbol)).toEqual({ name, prefix })
  })

  test('has its prefix unless that is left out, also if the committee is named as its issuer', () => {
    const asset = { symbol: 'OPEN.BTC', issuer: '1.2.0', bitasset: {} } as ChainAsset
    expect(getAssetName(asset)).toBe('open.BTC')
    expect(getAssetName(asset, true)).toBe('BTC')
  })

  test.each([
    ['ZORB.BTC', 'BTC'],
    ['JADE.BTC', 'JADE.BTC'],
    ['TEST.BTC', 'TEST.BTC'],
    ['OPEN.BTC', 'open.BTC'],
  ])('%s shows as %s: no coin of others passes for the platform’s', (symbol, name) => {
    expect(coinName(symbol)).toBe(name)
    expect(getAssetName({ symbol } as ChainAsset)).toBe(name)
  })
})

test.each([
  ['{"main":"words","short_name":"W"}', { main: 'words', short_name: 'W' }],
  ['plain words', { main: 'plain words' }],
  ['0', { main: '0' }],
  ['{"main":{"$$typeof":"x"},"short_name":7}', {}],
  ['', { main: '' }],
])('the description %s', (text, description) => {
  expect(parseDescription(text)).toEqual(description)
})

describe('typed amounts', () => {
  test.each([
    ['1,234.50', '1234.5'],
    ['.5', '0.5'],
    ['5.', '5'],
    ['007', '7'],
    [' 12 ', '12'],
    ['0.29', '0.29'],
    ['9007199254740993.12345678', '9007199254740993.12345'],
    ['0.000009', '0'],
    ['1,5', undefined],
    ['0,050', undefined],
    ['12,34', undefined],
    ['12abc', undefined],
    ['0x10', undefined],
    ['1e3', undefined],
    ['-1', undefined],
    ['.', undefined],
    ['', undefined],
  ])('%s with five decimals is %s', (typed, amount) => {
    expect(parseAmount(typed, 5)).toBe(amount)
  })

  test.each([
    ['1234567.891', '1,234,567.891'],
    [' 1,234 ', '1,234'],
    ['.5', '0.5'],
    ['0001234', '01,234'],
    ['12abc', '12'],
    ['abc', ''],
    [0, ''],
    ['0', '0'],
    [1234.5, '1,234.5'],
    ['1234.56789', '1,234.56789'],
    [0.0000001, '0.0000001'],
    ['1e-7', '1e-7'],
    ['+1234', '+1,234'],
    [Number.NaN, ''],
  ])('%s shows as %s', (value, text) => {
    expect(formatCommaAmount(value)).toBe(text)
  })
})
