import { expect, test } from 'vitest'
import { nearestEnd, retracement } from './drawings'

test.each([
  [9, 10],
  [14, 10],
  [16, 20],
  [30, 20],
])('an end drawn at %d lies at %d', (value, end) => expect(nearestEnd({ high: 20, low: 10 }, value)).toBe(end))

test('a retracement has six levels between its two times', () => {
  const levels = retracement(
    [
      { x: 90, y: 300 },
      { x: 10, y: 100 },
    ],
    [100, 200],
    2,
  )
  expect(levels.map(({ from, text }) => `${from.y} ${text}`)).toEqual([
    '300 100% 100.00',
    '223.6 61.8% 138.20',
    '200 50% 150.00',
    '176.4 38.2% 161.80',
    '147.2 23.6% 176.40',
    '100 0% 200.00',
  ])
  expect(levels.every(({ from, to }) => from.x === 10 && to.x === 90 && from.y === to.y)).toBe(true)
})

test('a retracement with one end has no levels yet', () => {
  expect(retracement([{ x: 90, y: 300 }], [100], 2)).toEqual([])
})
