import { queryClient } from '@core/queryClient'
import { drawText } from '@testing/drawText'
import { expect, test, vi } from 'vitest'
import { useFreshReads } from './useFreshReads'

function Page() {
  useFreshReads()
  return null
}

test('a return to the app after half a minute repeats the reads once, also after a sleep without an event', () => {
  vi.useFakeTimers()
  const network = { onLine: true }
  vi.stubGlobal('navigator', network)
  const repeat = vi.spyOn(queryClient, 'invalidateQueries')
  const drawing = drawText(<Page />)
  const pass = (seconds: number, hidden = false) => {
    Object.assign(document, { hidden })
    vi.advanceTimersByTime(seconds * 1000)
    return repeat.mock.calls.length
  }
  expect(pass(60)).toBe(0)
  pass(20, true)
  expect(pass(60)).toBe(0)
  expect(pass(40, true)).toBe(0)
  expect(pass(60)).toBe(1)
  vi.setSystemTime(Date.now() + 3 * 86_400_000)
  network.onLine = false
  expect(pass(5)).toBe(1)
  network.onLine = true
  expect(pass(60)).toBe(2)
  drawing.remove()
  vi.useRealTimers()
})
