import { localTime } from '@core/i18n/format'
import { expect, test } from 'vitest'
import { timeTicks } from './timeTicks'

const MINUTE = 60_000
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

test.each([
  ['minutes', '2026-03-15T10:01Z', MINUTE, 40, 15, ['10:15', '10:30']],
  ['the day, where one begins', '2026-03-15T19:00Z', HOUR, 20, 5, ['3/16', '06:00', '12:00']],
  ['Mondays', '2026-03-11T00:00Z', DAY, 20, 5, ['3/16', '3/23', '3/30']],
  ['months', '2025-11-20T00:00Z', DAY, 90, 20, ['2025/12', '2026/1', '2026/2']],
  ['years at most', '2010-06-01T00:00Z', 90 * DAY, 10, 4, ['2011/2', '2012/2']],
])('ticks name %s', (_, start, width, count, apart, texts) => {
  const times = Array.from({ length: count }, (_, index) => Date.parse(start) + index * width)
  expect(timeTicks(times, apart, 'zh-CN').map(({ text }) => text)).toEqual(texts)
})

test("bars count by the phone's clock, across a change to summer time", () => {
  const times = Array.from({ length: 30 }, (_, hours) => localTime(Date.parse('2026-03-08T02:00Z') + hours * HOUR))
  expect(timeTicks(times, 10, 'en-US')).toEqual([
    { index: 3, text: '3/8' },
    { index: 14, text: '12:00' },
    { index: 26, text: '3/9' },
  ])
})

test.each([
  ['a day replaces the hour before it', (hour: number) => hour % 24 < 14, 6, ['3/16', '3/17', '3/18', '3/19', '12:00']],
  ['days too close to each other are left out', (hour: number) => hour % 24 < 3 || hour > 72, 10, ['3/16', '3/19']],
])('where some periods have no bar, %s', (_, isTraded, apart, texts) => {
  const hours = [...Array(120).keys()].filter(isTraded)
  const times = hours.map(hour => Date.parse('2026-03-15T00:00Z') + hour * HOUR)
  expect(timeTicks(times, apart, 'en-US').map(({ text }) => text)).toEqual(texts)
})
