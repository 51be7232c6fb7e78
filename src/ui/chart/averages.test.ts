import { describe, expect, test } from 'vitest'
import { bollingerBand, exponentialAverage, macd, movingAverage } from './averages'

const rounded = (values: readonly (number | undefined)[]) =>
  values.map(value => (value === undefined ? '-' : value.toFixed(4).replace(/\.?0+$/, ''))).join(' ')

const prices = [10, 11, 13, 12, 15, 14, 18]

describe('averages start with the first full row of bars', () => {
  test.each([
    ['simple, of 3', movingAverage(prices, 3), '- - 11.3333 12 13.3333 13.6667 15.6667'],
    ['simple, of 1', movingAverage(prices, 1), '10 11 13 12 15 14 18'],
    ['simple, of more than there are', movingAverage(prices, 8), '- - - - - - -'],
    ['exponential, of 3', exponentialAverage(prices, 3), '- - 11.3333 11.6667 13.3333 13.6667 15.8333'],
  ])('%s', (_, values, expected) => expect(rounded(values)).toBe(expected))
})

test('the band lies two sample deviations around the mean', () => {
  const { top, middle, bottom } = bollingerBand([2, 4, 4, 4, 5, 5, 7, 9], 8)
  expect(rounded(middle)).toBe('- - - - - - - 5')
  expect(rounded(top)).toBe('- - - - - - - 9.2762')
  expect(rounded(bottom)).toBe('- - - - - - - 0.7238')
})

test('the signal line follows nine values after the MACD line', () => {
  // With equal steps each average lies a fixed distance behind the price: 5.5 and 12.5 steps.
  const values = macd(Array.from({ length: 36 }, (_, index) => index))
  expect(rounded(values.macd.slice(24, 27))).toBe('- 7 7')
  expect(rounded(values.signal.slice(32, 35))).toBe('- 7 7')
  expect(rounded(values.divergence.slice(32, 35))).toBe('- 0 0')
  const risen = macd([...Array.from({ length: 36 }, (_, index) => index), 46])
  const [line = 0, signal = 0, divergence = 0] = [risen.macd[36], risen.signal[36], risen.divergence[36]]
  expect(line).toBeCloseTo(7 + 10 * (2 / 13 - 2 / 27), 6)
  expect(signal).toBeCloseTo(7 + (line - 7) / 5, 6)
  expect(divergence).toBeCloseTo(line - signal, 6)
})
