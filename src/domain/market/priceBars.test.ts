import type { ChainAsset, MarketBucket, MarketFill } from '@chainlib/chain/objects'
import { describe, expect, test } from 'vitest'
import { marketStats } from './marketStats'
import { mergeBuckets, priceBars } from './priceBars'

const base = { id: '1.3.0', precision: 0 } as ChainAsset
const quote = { id: '1.3.113', precision: 1 } as ChainAsset
const pair = { base, quote }
const hour = 3_600_000
const noon = Date.UTC(2026, 0, 2, 12)

type Deal = readonly [base: number, quote: number]
interface Traded {
  open?: Deal
  close?: Deal
  high?: Deal
  low?: Deal
  volume?: Deal
}

/** Returns the bucket of an hour, counted from noon. Prices are 10 of the base for one of the quote asset unless told. */
function bucket(hours: number, traded: Traded = {}): MarketBucket {
  const { open = [10, 10], close = open, high = open, low = open, volume = [0, 0] } = traded
  return {
    key: { base: base.id, quote: quote.id, open: new Date(noon + hours * hour).toISOString().slice(0, 19) },
    open_base: open[0],
    open_quote: open[1],
    close_base: close[0],
    close_quote: close[1],
    high_base: high[0],
    high_quote: high[1],
    low_base: low[0],
    low_quote: low[1],
    base_volume: volume[0],
    quote_volume: volume[1],
  }
}

describe('bars', () => {
  const barOf = (traded: Traded, turned = false) => {
    const [bar] = priceBars([bucket(0, traded)], turned ? { base: quote, quote: base } : pair, 3_600, noon)
    return bar
  }

  test('count the base asset for one of the quote, whichever way round the node counts', () => {
    const traded: Traded = { open: [20, 10], close: [25, 10], high: [28, 10], low: [18, 10], volume: [200, 100] }
    expect(barOf(traded)).toEqual({ time: noon, open: 20, close: 25, high: 28, low: 18, volume: 10 })
    expect(barOf(traded, true)).toEqual({ time: noon, open: 0.05, close: 0.04, high: 1 / 18, low: 1 / 28, volume: 200 })
  })

  test.each<[string, Traded, object]>([
    ['a high far off', { open: [10, 10], close: [12, 10], high: [20, 10] }, { high: 12 }],
    ['a low far off', { open: [10, 10], close: [12, 10], low: [5, 10] }, { low: 10 }],
    ['a low of nothing', { open: [10, 10], close: [12, 10], low: [0, 10] }, { low: 10 }],
    ['an endless high', { open: [10, 10], close: [12, 10], high: [1, 0] }, { high: 12 }],
    ['a close of nothing', { open: [10, 10], close: [0, 10] }, { open: 10, close: 10, high: 10, low: 10 }],
    ['an endless open', { open: [1, 0], close: [12, 10] }, { open: 12, close: 12, high: 12, low: 12 }],
  ])('replace prices that cannot be right: %s', (_, traded, repaired) => expect(barOf(traded)).toMatchObject(repaired))

  const hoursOf = (hours: readonly number[], now: number) =>
    priceBars(
      hours.map(at => bucket(at)),
      pair,
      3_600,
      noon + now * hour,
    ).map(({ time }) => (time - noon) / hour)

  test.each([
    ['one bar and the hours since', [0], 3.5, [0, 1, 2, 3]],
    ['a gap', [0, 3], 3.5, [0, 1, 2, 3]],
    ['a gap up to an hour that begins now', [0], 2, [0, 1, 2]],
    ['a bar that has just begun', [0], 0, [0]],
    ['a phone whose clock is late', [0, 1], -5, [0, 1]],
    ['no bar', [], 3, []],
  ])('fill %s', (_, hours, now, filled) => expect(hoursOf(hours, now)).toEqual(filled))

  test('of hours without a trade are flat', () => {
    const [, flat] = priceBars([bucket(0, { open: [10, 10], close: [11, 10] })], pair, 3_600, noon + 1.5 * hour)
    expect(flat).toEqual({ time: noon + hour, open: 11, high: 11, low: 11, close: 11, volume: 0 })
  })

  test('of a busy market stay as they are', () => {
    const hours = Array.from({ length: 200 }, (_, at) => 2 * at)
    expect(hoursOf(hours, 1_000)).toEqual(hours)
  })

  test('are replaced by newer ones of the same time', () => {
    const held = [bucket(0), bucket(1), bucket(2)]
    const newer = [bucket(2, { open: [11, 10] }), bucket(3)]
    expect(mergeBuckets(held, newer)).toEqual([held[0], held[1], ...newer])
  })
})

describe('statistics', () => {
  const deal = (paid: number): MarketFill => ({
    id: '5.0.1',
    time: '2026-01-02T12:00:00',
    op: {
      order_id: '1.7.1',
      pays: { amount: 10, asset_id: quote.id },
      receives: { amount: paid, asset_id: base.id },
      fee: { amount: 0, asset_id: base.id },
    },
  })

  test('sum up the last 24 hours, and compare their end with the price before them', () => {
    const history = [
      bucket(-30, { open: [1, 10], volume: [1_000, 1_000] }),
      bucket(-25, { open: [200, 10], close: [150, 10], volume: [1_000, 1_000] }),
      bucket(-23, { open: [180, 10], volume: [100, 50] }),
      bucket(-1, { open: [210, 10], close: [250, 10], volume: [200, 70] }),
    ]
    expect(marketStats(history, [deal(251), deal(240)], pair, noon)).toEqual({
      change: '25.00',
      volumeBase: 300,
      volumeQuote: 12,
      close: { base: { amount: 250, asset_id: base.id }, quote: { amount: 10, asset_id: quote.id } },
      latestPrice: 251,
    })
    const turned = marketStats(history, [deal(250)], { base: quote, quote: base }, noon)
    expect(turned).toMatchObject({ change: '-20.00', volumeBase: 12, volumeQuote: 300, latestPrice: 0.004 })
    expect(turned.close?.base).toEqual({ amount: 10, asset_id: quote.id })
  })

  test.each<[string, MarketBucket[], string]>([
    ['a small fall', [bucket(-2, { open: [200, 10], close: [199, 10] })], '-0.50'],
    ['no trade within a day', [bucket(-40, { open: [200, 10], close: [300, 10] })], '0.00'],
    ['a price of nothing before', [bucket(-2, { open: [0, 10], close: [300, 10] })], '0.00'],
    ['no trade at all', [], '0.00'],
  ])('tell the change after %s', (_, history, change) => {
    expect(marketStats(history, [], pair, noon).change).toBe(change)
  })

  test('know the last price even after a day without a trade', () => {
    const close = { base: { amount: 300 }, quote: { amount: 10 } }
    expect(marketStats([bucket(-40, { open: [300, 10] })], [], pair, noon)).toMatchObject({ close, volumeBase: 0 })
    expect(marketStats([], [], pair, noon)).toMatchObject({ close: undefined, latestPrice: undefined })
  })
})
