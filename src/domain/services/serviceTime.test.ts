import { expect, test } from 'vitest'
import { phoneTime } from './serviceTime'

test.each([
  ['2026-03-02 00:15:40', '2026-03-01 11:15:40'],
  ['2026-07-02 23:15', '2026-07-02 11:15'],
  // The last second before summer time, and the first after it.
  ['2026-03-08 14:59:59', '2026-03-08 01:59:59'],
  ['2026-03-08 15:00:00', '2026-03-08 03:00:00'],
  // No times, or none that can be read.
  ...['2026-03-02', '2026-13-02 00:15:40', '1772410540000', 'yesterday', ''].map(text => [text, text]),
])('%j of the services reads %j on a phone in New York', (text, shown) => {
  expect(phoneTime(text)).toBe(shown)
})
