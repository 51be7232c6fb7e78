import { drawText } from '@testing/drawText'
import { flushSync } from 'react-dom'
import { expect, test, vi } from 'vitest'
import { useCountdown } from './useCountdown'

let start = (_: number) => {}
function Countdown() {
  const [left, startCountdown] = useCountdown()
  start = startCountdown
  return String(left)
}

test.each([
  ['while the phone sleeps', 60_000, 5],
  ['at its pace when the clock is set back by a day', -86_400_000, 70],
])('a minute passes %s', async (_, change, seconds) => {
  vi.useFakeTimers()
  const drawing = drawText(<Countdown />)
  flushSync(() => start(60))
  await vi.advanceTimersByTimeAsync(5000)
  await vi.waitFor(() => expect(drawing.text()).toBe('55'))
  vi.setSystemTime(Date.now() + change)
  await vi.advanceTimersByTimeAsync(seconds * 1000)
  await vi.waitFor(() => expect(drawing.text()).toBe('0'))
  drawing.remove()
  vi.useRealTimers()
})
