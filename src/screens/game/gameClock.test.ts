import { beforeEach, expect, test, vi } from 'vitest'
import { clockOffset, countdownText, GameClock, isDue, roundAt, roundLeft, untilNext } from './gameClock'

/** A time of the game's clock: minute within the hour, second, ms. */
const at = (minute: number, second: number, ms = 0) => Date.UTC(2026, 2, 2, 9, minute, second, ms)

test('the clock runs 2.5 s behind the service, whose time was read in the middle of the request', () => {
  expect(clockOffset(1000, 1400, 5000)).toBe(1300)
})

test.each([
  [0, 0, 59, 299],
  [0, 58, 1, 241],
  [0, 59, 60, 240],
  [3, 59, 60, 60],
  [4, 0, 59, 59],
  [4, 58, 1, 1],
  [4, 59, 60, 300],
  [5, 0, 59, 299],
])('at minute %i, second %i the countdowns show %i and %i', (minute, second, one, five) => {
  for (const ms of [0, 999]) {
    expect([roundLeft(at(minute, second, ms), 1), roundLeft(at(minute, second, ms), 5)]).toEqual([one, five])
  }
})

test.each([1, 5] as const)('the next round of %i min begins when its countdown starts again', minutes => {
  for (let second = 0; second < 600; second += 1) {
    const [before, now] = [at(0, second) - 1, at(0, second)]
    const isNext = roundLeft(now, minutes) > roundLeft(before, minutes)
    expect(roundAt(now, minutes) - roundAt(before, minutes)).toBe(isNext ? 1 : 0)
  }
})

test.each([
  [at(0, 0), 5, 4000],
  [at(0, 3, 999), 5, 1],
  [at(0, 3) + 999.75, 5, 1],
  [at(0, 4), 5, 5000],
  [at(0, 58, 400), 5, 600],
  [at(0, 0), 3, 2000],
  [at(0, 59), 3, 3000],
] as const)('at %d the countdowns show their next multiple of %i in %i ms', (now, multiple, ms) => {
  expect(untilNext(now, multiple)).toBe(ms)
  expect(roundLeft(now + ms, 5) % multiple).toBe(0)
})

test.each([
  [42, '00 : 42'],
  [300, '05 : 00'],
  [0, '00 : 00'],
])('%i seconds read %s', (seconds, text) => expect(countdownText(seconds)).toBe(text))

test.each([
  ['2026-03-02 17:10:00', at(9, 58, 999), false],
  ['2026-03-02 17:10:00', at(9, 59), true],
  ['2026-03-02 17:10:00', at(10, 30), true],
  ['soon', at(9, 59), false],
])('the round of %s is due at %d: %s', (time, now, due) => expect(isDue(time, now)).toBe(due))

beforeEach(() => {
  vi.useFakeTimers({ now: at(0, 0, 700) })
  return () => vi.useRealTimers()
})

test('the clock ticks once at each full second, whatever happens to the clock of the phone', () => {
  const offset = at(0, 0, 700) - performance.now() - 1500.5
  const clock = new GameClock(offset)
  const ticks: number[] = []
  const end = clock.listen(() => ticks.push(Math.floor(clock.lastTick() / 1000) - at(0, 0) / 1000))
  vi.advanceTimersByTime(2000)
  vi.setSystemTime(at(7, 0))
  vi.advanceTimersByTime(1000)
  // As after a late timer.
  clock.correct(offset + 6200)
  vi.advanceTimersByTime(2000)
  expect(ticks).toEqual([-1, 0, 1, 2, 9, 10])
  end()
  expect(vi.getTimerCount()).toBe(0)
})
