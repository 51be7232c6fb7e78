import { drawText } from '@testing/drawText'
import { memoryStorage } from '@testing/memoryStorage'
import { openNewPage } from '@testing/pages'
import * as v from 'valibot'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ServiceCall } from './direct'
import type { Endpoint } from './Endpoint'
import type { ServiceWrite, useServiceWrite } from './useServiceWrite'

vi.mock('../session/renewSession', () => ({ renewSession: async () => true }))

const withdrawal: Endpoint<unknown> = { path: '/api/withdraw', data: v.unknown() }
const words = '60 ZDV → zd1f'
/** The outcome of a payment that another page has just sent. Its notice says so. */
const sentElsewhere = { kind: 'failed', error: { message: expect.stringContaining('另一个页面') }, wasSent: false }

const records = new Map<string, string>()
const stored = () => records.get('_vantrix_wallet__unansweredWrites')
const service = vi.fn<() => Promise<Response>>()
const pages: (() => void)[] = []

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('localStorage', memoryStorage(records))
  vi.stubGlobal('fetch', service)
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
  useServiceWrite: typeof useServiceWrite
  call: ServiceCall
  keep(write: ServiceWrite<unknown>): void
}

function Form({ useServiceWrite, useUnansweredNotice, call, keep }: FormProps) {
  useUnansweredNotice()
  const write = useServiceWrite(withdrawal, { call })
  keep(write)
  return write.busy ? 'busy' : 'free'
}

async function openPage() {
  const reportChange = openNewPage()
  const { AccountActions } = await import('@domain/user/AccountActions')
  const { NotificationStore } = await import('@ui/messages/NotificationStore')
  const { FetchUtil } = await import('./FetchUtil')
  const { useServiceWrite } = await import('./useServiceWrite')
  const { useUnansweredNotice } = await import('./useUnansweredNotice')
  const notices = new Map<string | undefined, () => void>()
  NotificationStore.listen(({ notification }) => {
    const { detail, onClose = () => {}, until } = notification ?? {}
    notices.set(detail, onClose)
    void until?.then(() => notices.delete(detail))
  })
  let write: ServiceWrite<unknown> | undefined
  const keep = (current: typeof write) => {
    write = current
  }
  const drawing = drawText(<Form {...{ useServiceWrite, useUnansweredNotice, keep }} call={FetchUtil.post} />)
  pages.push(drawing.remove)
  return {
    /** Whether the form is busy, and the notices that the user sees. */
    async look() {
      await vi.advanceTimersByTimeAsync(0)
      return [drawing.text(), ...notices.keys()]
    },
    send: (beforeSending?: () => Promise<void>) => write?.send({}, { beforeSending, moves: words }),
    closeNotice: () => notices.get(words)?.(),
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
  expect(await (await openPage()).send()).toMatchObject(sentElsewhere)
  const early = await openPage()
  expect(await early.look()).toEqual(['busy'])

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
  expect([await page.look(), await other.look(), stored()]).toEqual([['free'], ['free'], undefined])
})

test('a lost answer shows until the user closes the notice, and the same payment takes its place', async () => {
  const page = await openPage()
  service.mockRejectedValue(new TypeError('Failed to fetch'))
  await page.send()
  await page.send()
  expect(await page.look()).toEqual(['free', words])
  expect(JSON.parse(stored() ?? '')).toHaveLength(1)
  const next = await openPage()
  await vi.advanceTimersByTimeAsync(6000)
  next.closeNotice()
  page.hear()
  expect([await page.look(), await next.look(), stored()]).toEqual([['free'], ['free'], undefined])
})

test.each(['1', '2', '0', '8'])('nothing is left of a payment that was answered with code "%s"', async code => {
  const page = await openPage()
  service.mockImplementationOnce(async () => {
    expect(stored()).toContain(words)
    return Response.json({ code, msg: 'answered' })
  })
  await page.send()
  expect(service).toHaveBeenCalledOnce()
  expect(stored()).toBeUndefined()
})

test.each([
  ['a proxy that has stopped waiting', { message: 'The upstream server is timing out' }],
  ['a server that has failed halfway', { code: 500, msg: 'Internal Server Error' }],
])('the answer of %s says nothing about a payment', async (_, reply) => {
  const page = await openPage()
  service.mockResolvedValueOnce(Response.json(reply, { status: 500 }))
  expect(await page.send()).toMatchObject({ kind: 'failed', wasSent: true })
  expect(await page.look()).toEqual(['free', words])
})

test.each([
  ['at once is sent again after the login', 0, 2],
  ['late is not: the user may have sent it again', 6000, 1],
])('a payment that is refused without a login %s', async (_, ms, times) => {
  const page = await openPage()
  service.mockImplementation(async () => {
    expect(stored()).toContain(words)
    await vi.advanceTimersByTimeAsync(ms)
    return Response.json({ code: service.mock.calls.length === 1 ? '6' : '1' })
  })
  await page.send()
  expect(service).toHaveBeenCalledTimes(times)
  expect(stored()).toBeUndefined()
})

test.each([
  ['is still unanswered', new Promise<Response>(() => {})],
  ['was answered', Promise.resolve(Response.json({ code: '1' }))],
])('a payment is not sent again if another page has sent it since the tap, and that one %s', async (_, answer) => {
  const [page, other] = [await openPage(), await openPage()]
  service.mockImplementation(async () => {
    page.hear()
    return answer
  })
  const outcome = page.send(async () => {
    void other.send()
    await vi.advanceTimersByTimeAsync(0)
  })
  expect(await outcome).toMatchObject(sentElsewhere)
  expect(service).toHaveBeenCalledOnce()
  await vi.advanceTimersByTimeAsync(6000)
  service.mockResolvedValue(Response.json({ code: '1' }))
  expect(await page.send()).toMatchObject({ kind: 'done' })
})

test.each([-3_600_000, 3_600_000])('a clock that is off by %i ms neither locks a payment nor hides it', async ms => {
  const sentAt = Date.now() + ms
  const write = { account: 'harbor-7', path: withdrawal.path, subject: '', words, sentAt }
  records.set('_vantrix_wallet__unansweredWrites', JSON.stringify([write]))
  expect(await (await openPage()).look()).toEqual(['free', words])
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
