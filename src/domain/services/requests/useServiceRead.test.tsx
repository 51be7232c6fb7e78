import { refreshReads } from '@core/freshReads'
import { numeric } from '@core/schema'
import { storage } from '@core/storage'
import { AccountActions } from '@domain/user/AccountActions'
import { environmentManager } from '@tanstack/react-query'
import { drawText } from '@testing/drawText'
import { memoryStorage } from '@testing/memoryStorage'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { SessionStore } from '../session/SessionStore'
import type { Endpoint } from './Endpoint'
import { type ReadOptions, useServiceRead } from './useServiceRead'

const { renewSession, resumeSession } = vi.hoisted(() => ({
  renewSession: vi.fn(async () => false),
  resumeSession: vi.fn(async () => {}),
}))
vi.mock('../session/renewSession', () => ({ renewSession, resumeSession }))

const service = vi.fn<(url: string, init: RequestInit) => Promise<Response>>()
const reply = (body: object) => service.mockResolvedValueOnce(Response.json(body))
const balance: Endpoint<number> = { path: '/api/balance', data: numeric }

/** What the component has shown, one after the other. */
const seen: string[] = []
function Balance({ endpoint = balance, ...options }: ReadOptions & { endpoint?: Endpoint<number> }) {
  const { data, outcome, loading } = useServiceRead(endpoint, {}, options)
  const shown = `${loading ? 'loading' : (outcome?.kind ?? 'idle')} ${data ?? '-'}`
  if (seen.at(-1) !== shown) seen.push(shown)
  return shown
}

// The query library polls only in a page.
environmentManager.setIsServer(() => false)

let drawing: ReturnType<typeof drawText> | undefined
beforeEach(() => {
  service.mockReset()
  renewSession.mockClear()
  vi.stubGlobal('fetch', service)
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})
afterEach(() => {
  drawing?.remove()
  AccountActions.forgetUser()
  vi.useRealTimers()
})

test('the last data stay through refusals, failures and replies of another shape', async () => {
  vi.useFakeTimers()
  const every = vi.fn(() => 1000)
  seen.length = 0
  reply({ code: '1', data: '7' })
  reply({ code: '0', msg: 'busy' })
  reply({ code: '1', data: 'soon' })
  reply({ code: '2', data: 8 })
  reply({ code: '6' })
  drawing = drawText(<Balance every={every} reader="poll" />)
  await vi.advanceTimersByTimeAsync(4500)
  expect(seen).toEqual(['loading -', 'done 7', 'refused 7', 'failed 7', 'declined 8', 'session 8'])
  expect(every).toHaveBeenCalled()
})

const lists: Endpoint<number> = { path: '/api/lists', data: numeric }

function Tabs({ open }: { open: string }) {
  const { data, isKept, reload } = useServiceRead(lists, { open })
  reloadList = reload
  return `${data}${isKept ? ' from before' : ''}`
}
let reloadList = () => {}

test('each tab of a list tells whether its data are from before', async () => {
  vi.useFakeTimers()
  const show = async (open: string) => {
    drawing?.draw(<Tabs open={open} />)
    await vi.advanceTimersByTimeAsync(100)
    return drawing?.text()
  }
  reply({ code: '1', data: 7 })
  drawing = drawText(<Tabs open="first" />)
  await show('first')
  service.mockImplementation(async () => Response.error())
  expect(await show('second')).toBe('undefined')
  service.mockImplementation(() => new Promise(() => {}))
  expect(await show('first')).toBe('7 from before')
  expect(await show('second')).toBe('undefined')
  service.mockImplementation(async () => Response.json({ code: '1', data: 8 }))
  reloadList()
  expect(await show('second')).toBe('8')
})

test('polling goes on slowly while the services want a login, and asks for it once', async () => {
  vi.useFakeTimers()
  AccountActions.linkAccount('harbor-7')
  reply({ code: '1', data: 7 })
  reply({ code: '7' })
  reply({ code: '6' })
  reply({ code: '1', data: 8 })
  drawing = drawText(<Balance every={1000} reader="ended" />)
  await vi.advanceTimersByTimeAsync(1100)
  expect(drawing.text()).toBe('session 7')
  await vi.advanceTimersByTimeAsync(60_000)
  expect(drawing.text()).toBe('done 8')
  expect([renewSession, resumeSession].map(({ mock }) => mock.calls.length)).toEqual([1, 1])
})

test('a quiet read that needs a login does not delay the poll that asks for it', async () => {
  vi.useFakeTimers()
  AccountActions.linkAccount('harbor-7')
  reply({ code: '1', data: 7 })
  reply({ code: '7' })
  reply({ code: '7' })
  drawing = drawText(<Balance every={4000} reader="quiet" />)
  await vi.advanceTimersByTimeAsync(100)
  void refreshReads()
  await vi.advanceTimersByTimeAsync(100)
  expect([drawing.text(), renewSession.mock.calls.length]).toEqual(['session 7', 0])
  await vi.advanceTimersByTimeAsync(4000)
  expect(renewSession).toHaveBeenCalledTimes(1)
})

test('the reads after a payment leave the session to another device that has logged in', async () => {
  vi.useFakeTimers()
  AccountActions.linkAccount('harbor-7')
  reply({ code: '1', data: 7 })
  service.mockImplementation(async () => Response.json({ code: '7' }))
  resumeSession.mockClear()
  drawing = drawText(<Balance reader="paid" />)
  await vi.advanceTimersByTimeAsync(100)
  void refreshReads()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(drawing.text()).toBe('session 7')
  expect([renewSession, resumeSession].map(({ mock }) => mock.calls.length)).toEqual([0, 0])
})

test('a poll leaves the session to another device that has logged in', async () => {
  vi.useFakeTimers()
  AccountActions.linkAccount('harbor-7')
  service.mockImplementation(async () => Response.json({ code: '7' }))
  resumeSession.mockClear()
  drawing = drawText(<Balance every={1000} reader="taken" />)
  await vi.advanceTimersByTimeAsync(65_000)
  expect([renewSession, resumeSession].map(({ mock }) => mock.calls.length)).toEqual([1, 0])
})

test('after a payment, a read whose connection has died is sent again', async () => {
  vi.useFakeTimers()
  reply({ code: '1', data: 7 })
  drawing = drawText(<Balance reader="tunnel" />)
  await vi.advanceTimersByTimeAsync(100)
  // Fake timers leave out that of the browser.
  const timeout = vi.spyOn(AbortSignal, 'timeout').mockImplementation(ms => {
    const controller = new AbortController()
    setTimeout(() => controller.abort(new DOMException('', 'TimeoutError')), ms)
    return controller.signal
  })
  // Only its end frees the connection.
  service.mockImplementationOnce(
    (_, { signal }) => new Promise((_, reject) => signal?.addEventListener('abort', () => reject(signal.reason))),
  )
  reply({ code: '1', data: 8 })
  void refreshReads()
  await vi.advanceTimersByTimeAsync(11_000)
  expect(drawing.text()).toBe('done 8')
  expect(service.mock.calls.map(([, { signal }]) => signal?.aborted)).toEqual([false, true, false])
  timeout.mockRestore()
})

test('with `code1Only` the data of code "2" do not count; without `enabled` nothing is sent', async () => {
  drawing = drawText(<Balance enabled={false} reader="off" />)
  expect(drawing.text()).toBe('idle -')
  expect(service).not.toHaveBeenCalled()
  reply({ code: '2', data: 8 })
  drawing.draw(<Balance endpoint={{ ...balance, code1Only: true }} reader="strict" />)
  await vi.waitFor(() => expect(drawing?.text()).toBe('declined -'))
})

test.each([0, -86_400_000])('a page that opens again reads again, after a clock change of %i ms', async change => {
  reply({ code: '1', data: 7 })
  drawing = drawText(<Balance />)
  await vi.waitFor(() => expect(drawing?.text()).toBe('done 7'))
  drawing.remove()
  vi.useFakeTimers({ now: Date.now() + change, toFake: ['Date'] })
  reply({ code: '1', data: 8 })
  drawing = drawText(<Balance />)
  await vi.waitFor(() => expect(drawing?.text()).toBe('done 8'))
})

test('a payment or login repeats the reads on the screen, but not those that are made once', async () => {
  for (const [once, requests] of [
    [false, 2],
    [true, 1],
  ] as const) {
    service.mockReset()
    service.mockImplementation(async () => Response.json({ code: '1', data: 7 }))
    drawing?.remove()
    drawing = drawText(<Balance once={once} reader={`once ${once}`} />)
    await vi.waitFor(() => expect(drawing?.text()).toBe('done 7'))
    await refreshReads()
    expect(service).toHaveBeenCalledTimes(requests)
  }
})

test('a login repeats a first read that is still running, and its refusal comes too late', async () => {
  let answerLate = (_: Response) => {}
  service.mockReturnValueOnce(new Promise(resolve => (answerLate = resolve)))
  reply({ code: '1', data: 7 })
  drawing = drawText(<Balance reader="early" />)
  await vi.waitFor(() => expect(service).toHaveBeenCalled())
  SessionStore.set('session')
  await vi.waitFor(() => expect(drawing?.text()).toBe('done 7'))
  answerLate(Response.json({ code: '6' }))
  await vi.waitFor(() => expect(renewSession).toHaveBeenCalled())
  expect(drawing.text()).toBe('done 7')
})

test('a read with a call of its own keeps to it, also after another page has paid', async () => {
  const call = vi.fn(async () => ({ kind: 'session', isOver: false }) as const)
  drawing = drawText(<Balance call={call} reader="own" />)
  await vi.waitFor(() => expect(drawing?.text()).toBe('session -'))
  await refreshReads()
  expect(call).toHaveBeenCalledTimes(2)
  expect(service).not.toHaveBeenCalled()
})

test('after a change of language the data stay until those in the new one arrive, also if that fails', async () => {
  reply({ code: '1', data: 7 })
  drawing = drawText(<Balance reader="language" />)
  await vi.waitFor(() => expect(drawing?.text()).toBe('done 7'))
  seen.length = 0
  for (const [language, answer, shown] of [
    ['en_US', { code: '0', msg: 'busy' }, 'refused 7'],
    ['vi_VN', { code: '1', data: 8 }, 'done 8'],
  ] as const) {
    storage.set('lang', language)
    reply(answer)
    drawing.draw(<Balance reader="language" />)
    await vi.waitFor(() => expect(drawing?.text()).toBe(shown))
  }
  expect(seen).toEqual(['done 7', 'refused 7', 'done 8'])
})
