import { describe, expect, test } from 'vitest'
import { Asset } from './Asset'
import { FeedPrice } from './FeedPrice'
import { Price } from './Price'

const x = (amount: number, precision = 0) => new Asset({ asset_id: '1.3.1', amount, precision })
const y = (amount: number, precision = 0) => new Asset({ asset_id: '1.3.2', amount, precision })
const other = new Asset({ asset_id: '1.3.3', amount: 1 })

describe('amounts', () => {
  test('are exact where floating point is not', () => {
    expect(new Asset({ real: 0.29, precision: 2 }).amount).toBe(29)
    expect(new Asset({ real: '8.2' }).amount).toBe(820_000)
    expect(x(345, 2).getAmount({ real: true })).toBe(3.45)
  })

  test.each(['', '1,5', '12abc', '1e5', Number.POSITIVE_INFINITY])('are no texts like "%s"', real => {
    expect(() => new Asset({ real })).toThrow('Invalid arguments for setAmount')
  })

  test('never change: every operation answers a new one', () => {
    const three = x(3)
    expect(three.minus(x(5)).amount).toBe(-2)
    expect(three.plus(x(5)).amount).toBe(8)
    expect(three.setAmount({ sats: '123' }).amount).toBe(123)
    expect(three.amount).toBe(3)
  })

  test('of different assets do not add up, and are never equal', () => {
    expect(() => x(1).plus(y(1))).toThrow('Assets are not the same type')
    expect(x(1).equals(y(1))).toBe(false)
  })

  test.each([
    [10, false, 6],
    [10, true, 7],
    [9, true, 6],
    [0, false, 1],
  ])('%i at 3 for 2 (bid: %s) are %i', (amount, isBid, result) => {
    const price = new Price({ base: x(3), quote: y(2) })
    expect(x(amount).times(price, isBid)).toEqual(y(result))
  })

  test('keep their last digit in large trades', () => {
    const price = new Price({ base: x(999_999_999_999_999), quote: y(999_999_999_999_998) })
    expect(x(999_999_999_999_999).times(price).amount).toBe(999_999_999_999_998)
    expect(() => other.times(price)).toThrow('Invalid asset types for price multiplication')
  })
})

describe('prices', () => {
  test.each([
    [0.5, 5, 4, 10, 2],
    [0.1, 4, 4, 1, 10],
    [100000.123456, 0, 0, 2_000_002_469, 20_000],
    [0, 5, 5, 0, 0],
  ])('%d typed for precisions %i and %i is %i over %i', (real, basePrecision, quotePrecision, base, quote) => {
    const price = new Price({ base: x(1, basePrecision), quote: y(1, quotePrecision), real })
    expect([price.base.amount, price.quote.amount]).toEqual([base, quote])
    expect(price.isValid()).toBe(real !== 0)
  })

  test('read in both directions with eight decimals, and more if they are tiny', () => {
    const price = new Price({ base: x(1), quote: y(3) })
    expect(price.toReal()).toBe(0.33333333)
    expect(price.toReal(true)).toBe(3)
    expect(new Price({ base: x(1234, 6), quote: y(10 ** 11, 5) }).toReal()).toBe(0.000000001234)
    expect(new Price({ base: x(1), quote: y(0) }).toReal()).toBe(Number.POSITIVE_INFINITY)
  })

  test('compare without rounding', () => {
    const price = new Price({ base: x(3), quote: y(2) })
    expect(price.equals(new Price({ base: x(6), quote: y(4) }))).toBe(true)
    expect(price.gt(new Price({ base: x(2_999_999), quote: y(2_000_000) }))).toBe(true)
    expect(price.equals(price.invert())).toBe(false)
    expect(() => price.lt(price.invert())).toThrow('Cannot compare prices for different assets')
  })

  test('need two different assets', () => {
    expect(() => new Price({ base: x(1), quote: x(2) })).toThrow('Base and Quote assets must be different')
  })
})

test('a called position gives more of its collateral than the feed says, cut to whole units', () => {
  const feed = {
    priceObject: { base: { asset_id: '1.3.1', amount: 5 }, quote: { asset_id: '1.3.2', amount: '7' } },
    assets: { '1.3.1': { precision: 0 }, '1.3.2': { precision: 0 } },
    sqr: 1500,
  }
  const upright = new FeedPrice({ ...feed, market_base: '1.3.2' }).getSqueezePrice()
  expect([upright.base.amount, upright.quote.amount]).toEqual([5, 10])
  const inverted = new FeedPrice({ ...feed, market_base: '1.3.1' }).getSqueezePrice()
  expect([inverted.base, inverted.quote]).toEqual([y(10), x(5)])
  expect(() => new FeedPrice({ ...feed, market_base: '1.3.1', sqr: 0 })).toThrow('Invalid FeedPrice inputs')
})

test('two prices with a common asset give the price between the others', () => {
  const perOther = new Price({ base: x(6), quote: other })
  const toY = new Price({ base: other, quote: y(2) })
  for (const factor of [perOther, perOther.invert()]) {
    expect(toY.times(factor, other.asset_id)).toMatchObject({
      base: { asset_id: '1.3.1' },
      quote: { asset_id: '1.3.2' },
    })
  }
  expect(toY.times(perOther, other.asset_id).toReal()).toBe(3)
})
