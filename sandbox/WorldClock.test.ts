import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { WorldClock } from './WorldClock.ts'

beforeEach(() => void vi.useFakeTimers({ now: 0 }))
afterEach(() => void vi.useRealTimers())

test('timers run with the real time', () => {
  const clock = new WorldClock()
  const seen: number[] = []
  clock.every(3000, () => seen.push(clock.now()))
  clock.after(4000, () => seen.push(clock.now()))
  vi.advanceTimersByTime(9000)
  expect(seen).toEqual([3000, 4000, 6000, 9000])
})

test('when the clock is put forward, timers run in order and each at its own time', () => {
  const clock = new WorldClock()
  const seen: string[] = []
  clock.after(5000, () => seen.push(`last ${clock.now()}`))
  clock.every(2000, () => {
    if (seen.length === 0) clock.after(500, () => seen.push(`nested ${clock.now()}`))
    seen.push(`every ${clock.now()}`)
  })
  clock.advance(5500)
  expect(seen).toEqual(['every 2000', 'nested 2500', 'every 4000', 'last 5000'])
  expect(clock.now()).toBe(5500)
  vi.advanceTimersByTime(500)
  expect(seen.at(-1)).toBe('every 6000')
})

test('a timer that may skip runs once when the clock is put forward, and keeps its rhythm', () => {
  const clock = new WorldClock()
  const seen: string[] = []
  clock.every(2000, () => seen.push(`may skip ${clock.now()}`), { maySkip: true })
  clock.every(4000, () => seen.push(`every ${clock.now()}`))
  clock.advance(9000)
  expect(seen).toEqual(['every 4000', 'every 8000', 'may skip 9000'])
  vi.advanceTimersByTime(3000)
  expect(seen.slice(3)).toEqual(['may skip 10000', 'every 12000', 'may skip 12000'])
})

test('cancelled timers and those of a stopped clock do not run', () => {
  const clock = new WorldClock()
  const task = vi.fn()
  clock.after(1000, task)()
  clock.every(1000, task)
  clock.stop()
  clock.after(1000, task)
  vi.advanceTimersByTime(5000)
  expect(task).not.toHaveBeenCalled()
  expect(vi.getTimerCount()).toBe(0)
})
