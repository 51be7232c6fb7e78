import { drawText } from '@testing/drawText'
import { memoryStorage } from '@testing/memoryStorage'
import { openNewPage } from '@testing/pages'
import * as v from 'valibot'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ServiceCall } from './direct'
import type { Endpoint } from './Endpoint'
import type { useServiceRead } from './useServiceRead'
import type { ServiceWrite, useServiceWrite } from './useServiceWrite'

const session = vi.hoisted(() => ({
  renewSession: vi.fn(async () => true),
  requestMemoKey: vi.fn(async () => false),
  resumeSession: vi.fn(async () => {}),
}))
vi.mock('../session/renewSession', () => session)

const balance: Endpoint<number> = { path: '/api/balance', data: v.number() }
const withdrawal: Endpoint<unknown> = { path: '/api/withdraw', data: v.unknown(), shownBy: balance }
const words = '60 ZDV → zd1f'
/** The outcome if another page has just paid. A notice asks about that. */
const sentElsewhere = { kind: 'cancelled' }

const records = new Map<string, string>()
const stored = () => records.get('_vantrix_wallet__unansweredWrites')
const service = vi.fn<() => Promise<Response>>()
const readBalance = vi.fn<() => Promise<Response>>()
const pages: (() => void)[] = []

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('localStorage', memoryStorage(records))
  vi.stubGlobal('fetch', (url: string) => (url.includes(String(balance.path)) ? readBalance() : service()))
  readBalance.mockImplementation(async () => Response.json({ code: '1', data: 100 }))
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  records.set('_vantrix_wallet__currentAccount', '"harbor-7"')
})
afterEach(() => {
  for (const close of pages.splice(0)) close()
  vi.useRealTimers()
  records.clear()
  service.mockReset()
})

interface FormProps {
  useUnansweredNotice(): void
  useServiceRead: typeof useServiceRead
  useServiceWrite: typeof useServiceWrite
  subject: string
  call: ServiceCall
  keep(write: ServiceWrite<unknown>): void
}

function Form({ useServiceRead, useServiceWrite, useUnansweredNotice, subject, call, keep }: FormProps) {
  useUnansweredNotice()
  useServiceRead(balance)
  const write = useServiceWrite(withdrawal, { call, subject })
  keep(write)
  return write.busy ? 'busy' : 'free'
}

async function openPage(subject = '') {
  const reportChange = openNewPage()
  const { AccountActions } = await import('@domain/user/AccountActions')
  const { NotificationStore } = await import('@ui/messages/NotificationStore')
  const { FetchUtil } = await import('./FetchUtil')
  const { useServiceRead } = await import('./useServiceRead')
  const { useServiceWrite } = await import('./useServiceWrite')
  const { useUnansweredNotice } = await import('./useUnansweredNotice')
  const notices = new Map<string | undefined, () => void>()
  NotificationStore.listen(({ notification }) => {
    const { detail, onClose = () => {}, until } = notification ?? {}
    if (detail) notices.set(detail, onClose)
    void until?.then(() => notices.delete(detail))
  })
  let write: ServiceWrite<unknown> | undefined
  const keep = (current: typeof write) => {
    write = current
  }
  const drawing = drawText(
    <Form {...{ useServiceRead, useServiceWrite, useUnansweredNotice, subject, keep }} call={FetchUtil.post} />,
  )
  pages.push(drawing.remove)
  return {
    /** Whether the form is busy, and the notices that the user sees. */
    async look() {
      await vi.advanceTimersByTimeAsync(0)
      return [drawing.text(), ...notices.keys()]
    },
    send: (request?: { moves: string; beforeSending?: () => Promise<void> }) =>
      write?.send({}, request ?? { moves: words }),
    closeNotices: () => notices.forEach(close => void close()),
    linkAccount: AccountActions.linkAccount,
    logOut: AccountActions.forgetUser,
    /** Another page has changed the records. */
    hear: () => reportChange('unansweredWrites'),
  }
}

test('every page and the next start tell of a payment without an answer, and none of them stays locked', async () => {
  const [page, other] = [await openPage(), await openPage()]
  let answer = (_: Response) => {}
  service.mockReturnValueOnce(new Promise(resolve => (answer = resolve)))
  const first = page.send()
  await vi.advanceTimersByTimeAsync(1000)
  other.hear()
  expect([await page.look(), await other.look()]).toEqual([['busy'], ['busy']])
  const early = await openPage()
  expect(await early.look()).toEqual(['busy'])
  expect(await early.send()).toMatchObject(sentElsewhere)

  await vi.advanceTimersByTimeAsync(5000)
  // The first request may still arrive.
  expect(await page.look()).toEqual(['busy', words])
  expect([await other.look(), await early.look()]).toEqual([
    ['free', words],
    ['free', words],
  ])
  expect(await (await openPage()).look()).toEqual(['free', words])

  answer(Response.json({ code: '1' }))
  expect(await first).toMatchObject({ kind: 'done' })
  other.hear()
  expect([await page.look(), await other.look()]).toEqual([['free'], ['free']])
})

test('a lost answer shows until the user closes the notice, and the same payment takes its place', async () => {
  const page = await openPage()
  service.mockRejectedValue(new TypeError('Failed to fetch'))
  const other = '5 ZDV → zd1f'
  for (const moves of [other, words, words]) {
    await page.send({ moves })
    await vi.advanceTimersByTimeAsync(1)
  }
  expect(await page.look()).toEqual(['free', `${other}\n${words}`])
  expect(JSON.parse(stored() ?? '')).toHaveLength(2)
  const next = await openPage()
  await vi.advanceTimersByTimeAsync(6000)
  next.closeNotices()
  page.hear()
  expect([await page.look(), await next.look(), stored()]).toEqual([['free'], ['free'], undefined])
})

test.each([
  [
    'a proxy that has stopped waiting',
    Response.json({ message: 'The upstream server is timing out' }, { status: 504 }),
  ],
  ['a proxy with codes of its own', Response.json({ code: '504', msg: 'Gateway Timeout' }, { status: 504 })],
  ['a server that has failed halfway', Response.json({ code: 500, msg: 'Internal Server Error' }, { status: 500 })],
  ['a page of an error', new Response('<h1>Bad Gateway</h1>', { status: 502 })],
  ['a captive portal', new Response('<html><form action="/login">', { status: 200 })],
  ['an empty body', new Response('', { status: 200 })],
  ['a reply to something else', Response.json({ status: 'ok' })],
  ['no object', Response.json(null)],
])('%s is no answer to a payment', async (_, reply) => {
  const page = await openPage()
  service.mockResolvedValueOnce(reply)
  expect(await page.send()).toMatchObject({ kind: 'failed', wasSent: true })
  expect(await page.look()).toEqual(['free', words])
})

const shows = (data: unknown) => async () => Response.json({ code: '1', data })
// A browser repeats a request by itself if its connection dies, and the services refuse the repetition of what they have done.
test.each([
  ['2', 'the same balance', [], shows(100)],
  ['0', 'the same balance', [], shows(100)],
  ['8', 'the same balance', [], shows(100)],
  ['0', 'less money', [words], shows(40)],
  ['0', 'no balance', [words], async () => Response.json({ code: '0' })],
  ['0', 'no answer', [words], async () => Promise.reject(new TypeError('Failed to fetch'))],
])('after a refusal with code "%s" and %s the user reads of %j', async (code, _, unknown, answer) => {
  const page = await openPage()
  await page.look()
  service.mockImplementationOnce(async () => {
    expect(stored()).toContain(words)
    readBalance.mockImplementation(answer)
    return Response.json({ code, msg: 'answered' })
  })
  await page.send()
  // The user corrects what was refused.
  expect(await page.look()).toEqual(['free'])
  service.mockImplementation(async () => Response.json({ code: '1' }))
  const corrected = page.send({ moves: '5 ZDV → zd1f' })
  expect(await page.look()).toEqual(['busy'])
  expect(service).toHaveBeenCalledOnce()
  await vi.advanceTimersByTimeAsync(2000)
  const isKnown = unknown.length === 0
  expect(await corrected).toMatchObject({ kind: isKnown ? 'done' : 'cancelled' })
  await vi.advanceTimersByTimeAsync(1)
  expect(await page.look()).toEqual(['free', ...unknown])
  expect(service).toHaveBeenCalledTimes(isKnown ? 2 : 1)
  expect(await page.send()).toMatchObject({ kind: 'done' })
})

test('a payment that follows a refusal is checked right before it goes out, also if the balance is slow', async () => {
  const page = await openPage()
  await page.look()
  service.mockResolvedValueOnce(Response.json({ code: '0', msg: 'not now' }))
  await page.send()
  readBalance.mockImplementation(async () => {
    await new Promise(resolve => setTimeout(resolve, 4000))
    return Response.json({ code: '1', data: 100 })
  })
  service.mockResolvedValueOnce(Response.json({ code: '1' }))
  const beforeSending = vi.fn(async () => {})
  const next = page.send({ moves: words, beforeSending })
  await vi.advanceTimersByTimeAsync(5900)
  expect(beforeSending).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(200)
  expect(await next).toMatchObject({ kind: 'done' })
  expect(beforeSending).toHaveBeenCalledOnce()
})

test.each([5000, 8000])('a refusal after %i ms leaves no doubt', async ms => {
  const page = await openPage()
  await page.look()
  let answer = (_: Response) => {}
  service.mockReturnValueOnce(new Promise(resolve => (answer = resolve)))
  const sent = page.send()
  await vi.advanceTimersByTimeAsync(ms)
  answer(Response.json({ code: '0', msg: 'not now' }))
  await sent
  for (const pause of [0, 1500, 1500]) {
    await vi.advanceTimersByTimeAsync(pause)
    expect(await page.look()).toEqual(['free'])
  }
  expect(stored()).toBeUndefined()
})

test.each([
  ['at once is sent again after the login', 0, 'harbor-7', 2],
  ['at once is not for another user who logs in', 0, 'marble-21', 1],
  ['late is not: the user may have sent it again', 6000, 'harbor-7', 1],
])('a payment that is refused without a login %s', async (_, ms, account, times) => {
  const page = await openPage()
  session.renewSession.mockImplementation(async () => {
    page.linkAccount(account)
    return true
  })
  service.mockImplementation(async () => {
    expect(stored()).toContain(words)
    await vi.advanceTimersByTimeAsync(ms)
    return Response.json({ code: service.mock.calls.length === 1 ? '6' : '1' })
  })
  await page.send()
  expect(service).toHaveBeenCalledTimes(times)
  expect(await page.look()).toEqual(['free'])
})

test.each([
  ['is still unanswered', new Promise<Response>(() => {})],
  ['was answered at once', Promise.resolve(Response.json({ code: '1' }))],
])(
  'a payment asks once, beside the new balance, if another page has paid since the form opened, and that one %s',
  async (_, answer) => {
    const [page, other] = [await openPage(), await openPage()]
    service.mockReturnValueOnce(answer)
    void other.send()
    await vi.advanceTimersByTimeAsync(0)
    readBalance.mockClear()
    expect(await page.send()).toMatchObject(sentElsewhere)
    expect(readBalance).toHaveBeenCalledOnce()
    expect(service).toHaveBeenCalledOnce()
    await vi.advanceTimersByTimeAsync(6000)
    service.mockImplementation(async () => Response.json({ code: '1' }))
    expect(await page.send()).toMatchObject({ kind: 'done' })
    await page.look()
    expect(await page.send()).toMatchObject({ kind: 'done' })
    expect(await (await openPage()).send()).toMatchObject({ kind: 'done' })
  },
)

test('nothing is asked about what has an id: it cannot be sent twice', async () => {
  const [page, other] = [await openPage('order 1'), await openPage('order 2')]
  service.mockImplementation(async () => Response.json({ code: '1' }))
  await other.send()
  expect(await page.send()).toMatchObject({ kind: 'done' })
})

test('an order that another page has just changed is refused without a doubt about the effect', async () => {
  const [page, other] = [await openPage('order 1'), await openPage('order 1')]
  for (const each of [page, other]) await each.look()
  service.mockImplementation(async () => Response.json({ code: '1' }))
  await other.send()
  // The answer with the new balance is late.
  const answer = new Promise(resolve => setTimeout(resolve, 1000))
  readBalance.mockImplementation(() => answer.then(() => Response.json({ code: '1', data: 40 })))
  page.hear()
  service.mockImplementation(async () => Response.json({ code: '0', msg: 'There is no such order' }))
  void page.send()
  await vi.advanceTimersByTimeAsync(20_000)
  expect(await page.look()).toEqual(['free'])
})

test('after a payment of another page the balance is read again, without a login', async () => {
  const [page, other] = [await openPage(), await openPage()]
  for (const each of [page, other]) await each.look()
  readBalance.mockImplementation(async () => Response.json({ code: '7' }))
  service.mockReturnValueOnce(new Promise(() => {}))
  void other.send()
  await vi.advanceTimersByTimeAsync(0)
  for (const call of Object.values(session)) call.mockClear()
  readBalance.mockClear()
  page.hear()
  await vi.advanceTimersByTimeAsync(1000)
  expect(readBalance).toHaveBeenCalledOnce()
  for (const call of Object.values(session)) expect(call).not.toHaveBeenCalled()
})

test.each([-3_600_000, 3_600_000])('a clock that is off by %i ms neither locks a payment nor hides it', async ms => {
  const sentAt = Date.now() + ms
  const write = { account: 'harbor-7', path: withdrawal.path, subject: '', words, sentAt }
  records.set('_vantrix_wallet__unansweredWrites', JSON.stringify([write]))
  expect(await (await openPage()).look()).toEqual(['free', words])
})

test('a success that an earlier version has stored shows no notice', async () => {
  const write = { account: 'harbor-7', path: withdrawal.path, subject: '', words, sentAt: 1, isDone: true }
  records.set('_vantrix_wallet__unansweredWrites', JSON.stringify([write]))
  expect(await (await openPage()).look()).toEqual(['free'])
})

test('after a log-out the notice waits for its account, which the next start then knows too', async () => {
  const page = await openPage()
  service.mockRejectedValueOnce(new TypeError('Failed to fetch'))
  await page.send()
  page.logOut()
  page.linkAccount('marble-21')
  expect([await page.look(), stored()]).toEqual([['free'], undefined])
  page.linkAccount('harbor-7')
  expect(await page.look()).toEqual(['free', words])
  await vi.advanceTimersByTimeAsync(6000)
  expect(await (await openPage()).look()).toEqual(['free', words])
})

test.each([
  ['a success', '1', ['free', words]],
  ['a refusal', '4', ['free']],
])('%s that comes after a log-out is not shown to the next user', async (_, code, seen) => {
  const page = await openPage()
  let answer = (_: Response) => {}
  service.mockReturnValueOnce(new Promise(resolve => (answer = resolve)))
  const sent = page.send()
  await vi.advanceTimersByTimeAsync(1000)
  page.linkAccount('marble-21')
  answer(Response.json({ code, msg: 'answered' }))
  expect(await sent).toEqual({ kind: 'cancelled' })
  expect(await page.look()).toEqual(['free'])
  page.linkAccount('harbor-7')
  expect(await page.look()).toEqual(seen)
})
