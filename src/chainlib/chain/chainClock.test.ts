import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { chainClock, timeStringToDate } from './chainClock'

const now = Date.parse('2024-01-01T00:01:00Z')
const seconds = (time: string) => Date.parse(time) / 1000

beforeEach(() => {
  vi.useFakeTimers({ now })
  chainClock.forgetHead()
})
afterEach(() => {
  vi.restoreAllMocks()
  vi.useRealTimers()
})

test.each([
  ['a fresh head block', '2024-01-01T00:00:30', '2024-01-01T00:01:00Z'],
  ['a head block that lags too far', '2024-01-01T00:00:29', '2024-01-01T00:00:29Z'],
  ['a head block ahead of the clock', '2024-01-01T00:01:10', '2024-01-01T00:01:10Z'],
])('expiries count from %s', (_case, head, base) => {
  chainClock.headSeen(head)
  expect(chainClock.baseSeconds()).toBe(seconds(base))
})

test('without a head block the local clock is used', () => {
  expect(chainClock.baseSeconds()).toBe(now / 1000)
})

test('the time since the head block was read is added', () => {
  chainClock.headSeen('2024-01-01T00:01:10')
  vi.advanceTimersByTime(3_600_000)
  expect(chainClock.baseSeconds()).toBe(seconds('2024-01-01T01:01:10Z'))
})

test.each([
  ['the same block', '00:00:50', true],
  ['an earlier block', '00:00:44', true],
  ['a newer block', '00:01:38', false],
  ['the time of another clock', '00:00:10', false],
])('a chain without a new block for 30 s has stopped, whichever node is asked: %s', (_case, time, hasStopped) => {
  chainClock.headSeen('2024-01-01T00:00:50')
  vi.advanceTimersByTime(30_000)
  expect(chainClock.hasStopped()).toBe(false)
  vi.advanceTimersByTime(10_000)
  chainClock.forgetHead()
  chainClock.headSeen(`2024-01-01T${time}`)
  expect(chainClock.hasStopped()).toBe(hasStopped)
})

test('the time goes on while no new block is made', () => {
  chainClock.headSeen('2024-01-01T00:00:50')
  vi.advanceTimersByTime(40_000)
  chainClock.forgetHead()
  chainClock.headSeen('2024-01-01T00:00:50')
  expect(chainClock.baseSeconds()).toBe(now / 1000 + 40)
})

test('later head blocks cannot put the clock ahead, neither at once nor little by little', () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  // The phone's clock is three hours slow, and the user sets it back by another.
  chainClock.headSeen('2024-01-01T03:01:00')
  vi.setSystemTime(now - 3_600_000)
  vi.advanceTimersByTime(10_000)
  for (const time of ['23:01:10', '03:01:30', '03:01:50', '03:02:10']) chainClock.headSeen(`2024-01-01T${time}`)
  expect(chainClock.baseSeconds()).toBe(seconds('2024-01-01T03:01:30Z'))
  chainClock.headSeen('2024-01-01T03:01:12')
  expect(chainClock.baseSeconds()).toBe(seconds('2024-01-01T03:01:12Z'))
})

test('the offset is the lower median of the newest ten samples', () => {
  const sample = (ms: number) => {
    chainClock.headSeen(new Date(now - ms).toISOString())
    chainClock.sampleOffset()
  }
  for (const ms of [500, 500, 500, 500, 500, 500, 30, 10, 20, 40]) sample(ms)
  expect(chainClock.offset()).toBe(500)
  for (const ms of [30, 10, 20, 40]) sample(ms)
  expect(chainClock.offset()).toBe(30)
})

test('node times are in UTC, with or without a "Z"', () => {
  expect(timeStringToDate('2018-01-01T00:00:00')).toEqual(new Date('2018-01-01T00:00:00Z'))
  expect(timeStringToDate('2018-01-01T00:00:00Z')).toEqual(new Date('2018-01-01T00:00:00Z'))
  expect(timeStringToDate('')).toEqual(new Date(0))
})
