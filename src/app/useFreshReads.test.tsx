import { queryClient } from '@core/queryClient'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { AccountActions } from '@domain/user/AccountActions'
import { drawText } from '@testing/drawText'
import { memoryStorage } from '@testing/memoryStorage'
import * as v from 'valibot'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useFreshReads } from './useFreshReads'

const report: Endpoint<string> = { path: '/api/report', data: v.string() }

function Page({ hasNode = true }) {
  useFreshReads(hasNode)
  return useServiceRead(report).data ?? 'none'
}

beforeEach(() => {
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  queryClient.clear()
})
afterEach(() => void vi.useRealTimers())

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
})

test('reads are repeated when a node is back after a failure, and after a login in another page', async () => {
  const replies = [Response.error(), ...['today', 'after the login'].map(data => Response.json({ code: '1', data }))]
  vi.stubGlobal('fetch', async () => replies.shift())
  const drawing = drawText(<Page hasNode={false} />)
  await vi.waitFor(() => expect(replies).toHaveLength(2))
  expect(drawing.text()).toBe('none')
  drawing.draw(<Page />)
  await vi.waitFor(() => expect(drawing.text()).toBe('today'))
  drawing.draw(<Page hasNode={false} />)
  drawing.draw(<Page />)
  expect(replies).toHaveLength(1)
  AccountActions.setToken('session-2')
  await vi.waitFor(() => expect(drawing.text()).toBe('after the login'))
  drawing.remove()
})
