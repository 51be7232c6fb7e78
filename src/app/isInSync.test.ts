import { ChainStore } from '@chainlib'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { isInSync } from './isInSync'

const now = Date.parse('2019-03-18T08:00:00Z')

beforeEach(() => vi.useFakeTimers({ now }))
afterEach(() => vi.useRealTimers())

test('without a head block nothing speaks against the clock', () => {
  expect(isInSync()).toBe(true)
})

test.each([
  [4999, true],
  [5000, false],
  [-4999, true],
  [-5000, false],
])('the clock has moved %i ms away from the last block: %s', (ms, expected) => {
  ChainStore._updateObject({ id: '2.1.0', time: '2019-03-18T08:00:00' })
  vi.setSystemTime(now + ms)
  expect(isInSync()).toBe(expected)
})
