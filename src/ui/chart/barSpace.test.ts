import { expect, test, vi } from 'vitest'
import { barSpace } from './barSpace'

const HOUR = 3600

test.each<[string, number | 'all' | undefined, number]>([
  ['as usual', undefined, 5],
  ['the last 6 hours', 6 * HOUR, 50],
  ['the last 48 hours', 48 * HOUR, 6.25],
  ['all bars', 'all', 3],
  ['less than a bar', 60, 50],
])('a chart shows %s', (_, zoom, space) => {
  vi.spyOn(Date, 'now').mockReturnValue(100 * HOUR * 1000)
  const times = Array.from({ length: 100 }, (_, hour) => (hour + 1) * HOUR * 1000)
  expect(barSpace(times, 300, zoom)).toBe(space)
})
