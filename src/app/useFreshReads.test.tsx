import { dateText } from '@core/i18n/format'
import { useText } from '@core/i18n/useText'
import { queryClient } from '@core/queryClient'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { drawText } from '@testing/drawText'
import { memoryStorage } from '@testing/memoryStorage'
import { openNewPage } from '@testing/pages'
import * as v from 'valibot'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useFreshReads } from './useFreshReads'

const { renewSession, resumeSession } = vi.hoisted(() => ({
  renewSession: vi.fn(async () => false),
  resumeSession: vi.fn(async () => {}),
}))
vi.mock('@domain/services/session/renewSession', () => ({ renewSession, resumeSession }))

const report: Endpoint<string> = { path: '/api/report', data: v.string() }

function Page({ hasNode = true }) {
  useFreshReads(hasNode)
  return useServiceRead(report).data ?? 'none'
}

/** Takes the hook of a page that the test opens. */
function Frame({ useReads }: { useReads: typeof useFreshReads }) {
  useReads(true)
  return null
}

let network: EventTarget
beforeEach(() => {
  network = new EventTarget()
  vi.stubGlobal('addEventListener', network.addEventListener.bind(network))
  vi.stubGlobal('removeEventListener', network.removeEventListener.bind(network))
  vi.stubGlobal('navigator', {})
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  queryClient.clear()
  // Summer time neither begins nor ends within a test.
  vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(300)
})
afterEach(() => void vi.useRealTimers())

test('a return to the app after half a minute repeats the reads once, also after a sleep without an event', () => {
  vi.useFakeTimers()
  const phone = { onLine: true }
  vi.stubGlobal('navigator', phone)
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
  phone.onLine = false
  expect(pass(5)).toBe(1)
  phone.onLine = true
  expect(pass(60)).toBe(2)
  pass(40, true)
  vi.setSystemTime(Date.now() - 8 * 3_600_000)
  expect(pass(60)).toBe(3)
  drawing.remove()
})

function Departure() {
  useFreshReads(true)
  useText()
  return dateText(new Date('2026-03-02T15:00Z'), 'clock')
}

test('in another time zone the times on the screen change, and the reads are repeated once', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('navigator', { onLine: true })
  const repeat = vi.spyOn(queryClient, 'invalidateQueries').mockClear()
  const drawing = drawText(<Departure />)
  Object.assign(document, { documentElement: {} })
  expect(drawing.text()).toBe('10:00')
  vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(-480)
  await vi.advanceTimersByTimeAsync(5000)
  expect(drawing.text()).toBe('23:00')
  expect(repeat).toHaveBeenCalledOnce()
  drawing.remove()
})

test('reads that have failed are repeated once a node is back, others are not', async () => {
  const replies = [Response.error(), ...['today', 'again'].map(data => Response.json({ code: '1', data }))]
  vi.stubGlobal('fetch', async () => replies.shift())
  const drawing = drawText(<Page hasNode={false} />)
  await vi.waitFor(() => expect(replies).toHaveLength(2))
  expect(drawing.text()).toBe('none')
  drawing.draw(<Page />)
  await vi.waitFor(() => expect(drawing.text()).toBe('today'))
  drawing.draw(<Page hasNode={false} />)
  drawing.draw(<Page />)
  expect(replies).toHaveLength(1)
  drawing.remove()
})

test.each([
  ['brings data', { code: '1', data: 'today' }, 'today'],
  ['refuses', { code: '0', msg: 'Closed' }, 'none'],
])('a read without an answer is repeated until one %s, however long that takes', async (_, answer, shown) => {
  vi.useFakeTimers()
  const replies = [Response.error(), Response.json({ error: 'Bad Gateway' }, { status: 502 })]
  const ask = vi.fn(async () => replies[ask.mock.calls.length % 2]?.clone())
  vi.stubGlobal('fetch', ask)
  const drawing = drawText(<Page />)
  await vi.advanceTimersByTimeAsync(600_000)
  expect(drawing.text()).toBe('none')
  ask.mockImplementation(async () => Response.json(answer))
  await vi.advanceTimersByTimeAsync(53_000)
  expect(drawing.text()).toBe(shown)
  ask.mockClear()
  await vi.advanceTimersByTimeAsync(600_000)
  expect(ask).not.toHaveBeenCalled()
  drawing.remove()
})

function TwoReads() {
  useFreshReads(true)
  const [first, second] = [useServiceRead(report, { day: 1 }), useServiceRead(report, { day: 2 })]
  return `${first.data} ${second.data}`
}

test('while the services are away, one read at a time is repeated, and all of them after an answer', async () => {
  vi.useFakeTimers()
  const ask = vi.fn<(url: string) => Promise<Response>>(async () => Response.error())
  vi.stubGlobal('fetch', ask)
  const drawing = drawText(<TwoReads />)
  await vi.advanceTimersByTimeAsync(1000)
  ask.mockClear()
  await vi.advanceTimersByTimeAsync(105_000)
  expect(ask.mock.calls.map(([url]) => new URL(url).searchParams.get('day'))).toEqual(['1', '2'])
  ask.mockImplementation(async url => Response.json({ code: '1', data: `day ${new URL(url).searchParams.get('day')}` }))
  await vi.advanceTimersByTimeAsync(53_000)
  expect(drawing.text()).toBe('day 1 day 2')
  drawing.remove()
})

test.each<[what: string, type: string, target: (phone: { connection: EventTarget }) => EventTarget]>([
  ['is back on a network', 'wifi', () => network],
  ['goes from Wi-Fi to the mobile network', 'cellular', phone => phone.connection],
])('a read that gets no answer is sent again when the phone %s', async (_, type, target) => {
  const phone = { connection: Object.assign(new EventTarget(), { type: 'wifi' }) }
  vi.stubGlobal('navigator', phone)
  const replies = [new Promise(() => {}), Response.json({ code: '1', data: 'today' })]
  vi.stubGlobal('fetch', async () => replies.shift())
  const drawing = drawText(<Page />)
  await vi.waitFor(() => expect(replies).toHaveLength(1))
  // A new estimate of the speed.
  phone.connection.dispatchEvent(new Event('change'))
  await new Promise(resolve => setTimeout(resolve))
  expect(replies).toHaveLength(1)
  phone.connection.type = type
  target(phone).dispatchEvent(new Event(type === 'wifi' ? 'online' : 'change'))
  await vi.waitFor(() => expect(drawing.text()).toBe('today'))
  drawing.remove()
})

test('a session that another device has taken comes back with the user, not with a network or time zone', async () => {
  vi.useFakeTimers()
  const phone = { onLine: true }
  vi.stubGlobal('navigator', phone)
  vi.stubGlobal('fetch', async () => Response.json({ code: '7' }))
  const drawing = drawText(<Page />)
  await vi.advanceTimersByTimeAsync(1000)
  resumeSession.mockClear()
  phone.onLine = false
  await vi.advanceTimersByTimeAsync(60_000)
  phone.onLine = true
  network.dispatchEvent(new Event('online'))
  await vi.advanceTimersByTimeAsync(60_000)
  Object.assign(document, { documentElement: {} })
  vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(-480)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(resumeSession).not.toHaveBeenCalled()
  vi.setSystemTime(Date.now() + 60_000)
  await vi.advanceTimersByTimeAsync(2000)
  expect(resumeSession).toHaveBeenCalledOnce()
  drawing.remove()
})

test('reads and session come back although the phone wakes up before its network', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('navigator', { onLine: true })
  const reply = (data: string) => () => Response.json({ code: '1', data })
  const answers = [reply('today'), Response.error, Response.error, reply('tomorrow')]
  vi.stubGlobal('fetch', async () => answers.shift()?.() ?? Response.json({ code: '7' }))
  const drawing = drawText(<Page />)
  const sleep = async () => {
    await vi.advanceTimersByTimeAsync(1000)
    vi.setSystemTime(Date.now() + 60_000)
    await vi.advanceTimersByTimeAsync(10_000)
  }
  await sleep()
  expect(drawing.text()).toBe('tomorrow')
  resumeSession.mockClear()
  answers.push(Response.error, Response.error)
  await sleep()
  expect(resumeSession).toHaveBeenCalledOnce()
  drawing.remove()
})

test('a login in another page repeats the reads after the end of a session, but not for another account', async () => {
  const records = new Map<string, string>()
  vi.stubGlobal('localStorage', memoryStorage(records))
  const hear = openNewPage()
  const { drawText } = await import('@testing/drawText')
  const { queryClient } = await import('@core/queryClient')
  const { useFreshReads } = await import('./useFreshReads')
  const repeat = vi.spyOn(queryClient, 'invalidateQueries')
  const drawing = drawText(<Frame useReads={useFreshReads} />)
  const hearOf = (token: string | null) => {
    records.set('_vantrix_wallet__currentAccount', '"harbor-7"')
    records.set('_vantrix_wallet__token', JSON.stringify(token))
    hear('user')
    return repeat.mock.calls.length
  }
  expect(['session-1', null, 'session-2'].map(hearOf)).toEqual([0, 0, 1])
  drawing.remove()
})
