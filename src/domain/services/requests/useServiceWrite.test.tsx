import { storage } from '@core/storage'
import { UserError } from '@core/UserError'
import { tellResult } from '@domain/transactions/sent/tellResult'
import { AccountActions } from '@domain/user/AccountActions'
import { drawText } from '@testing/drawText'
import { memoryStorage } from '@testing/memoryStorage'
import { NotificationStore } from '@ui/messages/NotificationStore'
import { isLasting } from '@ui/messages/noticeRules'
import * as v from 'valibot'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Endpoint } from './Endpoint'
import { FetchUtil } from './FetchUtil'
import { useServiceRead } from './useServiceRead'
import { type ServiceWrite, useServiceWrite } from './useServiceWrite'

const service = vi.fn<() => Promise<Response>>()
const sell: Endpoint<unknown> = { path: '/api/fund/sell', data: v.unknown() }
const orders: Endpoint<string> = { path: '/api/fund/order', data: v.string() }

const writes: ServiceWrite<unknown>[] = []
const beforeSending = vi.fn(async () => {})
function Sale({ order }: { order: string }) {
  const write = useServiceWrite(sell, { call: FetchUtil.get, subject: order })
  writes[Number(order)] = write
  return write.busy ? 'busy' : 'free'
}
function Orders() {
  const { data } = useServiceRead(orders)
  return (
    <>
      {data} <Sale order="1" />
    </>
  )
}
const send = () => writes[1]?.send({ id: 1 }, { beforeSending })

let drawing: ReturnType<typeof drawText>
beforeEach(() => {
  service.mockReset()
  vi.stubGlobal('fetch', service)
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  drawing = drawText(<Sale order="1" />)
})
afterEach(() => {
  drawing.remove()
  vi.useRealTimers()
  vi.unstubAllGlobals()
})
const notice = () => NotificationStore.getState().notification?.message

test('a write is known on every page until its answer, and other orders are free meanwhile', async () => {
  let answer = (_: Response) => {}
  service.mockReturnValueOnce(new Promise(resolve => (answer = resolve)))
  const first = send()
  await vi.waitFor(() => expect(drawing.text()).toBe('busy'))
  expect(await send()).toEqual({ kind: 'cancelled' })

  drawing.remove()
  drawing = drawText(
    <>
      <Sale order="1" /> <Sale order="2" />
    </>,
  )
  expect(drawing.text()).toBe('busy free')
  service.mockResolvedValueOnce(Response.json({ code: '1' }))
  await writes[2]?.send({ id: 2 })
  await vi.waitFor(() => expect(drawing.text()).toBe('busy free'))
  expect(await send()).toEqual({ kind: 'cancelled' })
  answer(Response.json({ code: '1' }))
  expect(await first).toMatchObject({ kind: 'done' })
  expect(service).toHaveBeenCalledTimes(2)
  await vi.waitFor(() => expect(drawing.text()).toBe('free free'))
})

test('a write is still known after a log-out and a new login, but does not hold up another user', async () => {
  AccountActions.linkAccount('harbor-7')
  let answer = (_: Response) => {}
  service.mockReturnValueOnce(new Promise(resolve => (answer = resolve)))
  await vi.waitFor(() => expect(drawing.text()).toBe('free'))
  const first = send()
  await vi.waitFor(() => expect(drawing.text()).toBe('busy'))
  AccountActions.forgetUser()
  AccountActions.linkAccount('marble-21')
  await vi.waitFor(() => expect(drawing.text()).toBe('free'))
  AccountActions.linkAccount('harbor-7')
  await vi.waitFor(() => expect(drawing.text()).toBe('busy'))
  answer(Response.json({ code: '1' }))
  await first
  await vi.waitFor(() => expect(drawing.text()).toBe('free'))
})

test('nothing is sent if another user logs in meanwhile, or if the last check refuses, and the user reads why', async () => {
  AccountActions.linkAccount('harbor-7')
  beforeSending.mockImplementationOnce(async () => AccountActions.linkAccount('marble-21'))
  expect(await send()).toEqual({ kind: 'cancelled' })
  beforeSending.mockRejectedValueOnce(new UserError('The round is over'))
  expect(await send()).toMatchObject({ kind: 'failed', wasSent: false })
  expect(notice()).toBe('The round is over')

  // Another login while a payment waits for its turn among the open pages.
  const request = async (_name: string, _options: object, takeTurn: () => void) => {
    AccountActions.linkAccount('harbor-7')
    takeTurn()
  }
  vi.stubGlobal('navigator', { locks: { request } })
  expect(await writes[1]?.send({}, { moves: '60 ZTK' })).toEqual({ kind: 'cancelled' })
  expect(service).not.toHaveBeenCalled()
})

test('the question about a payment of another page stays until the next payment, a late result of the chain beyond it', async () => {
  const pay = (form: number) => writes[form]?.send({}, { moves: '60 ZDV', beforeSending })
  const resultRemoved = vi.fn()
  tellResult({ result: '5 ZDV → marble-21' }, 7, true)
  void NotificationStore.getState().notification?.until?.then(resultRemoved)
  drawing.draw(<Sale order="" />)
  storage.set('latestPayment', 1)
  expect(await pay(0)).toEqual({ kind: 'cancelled' })
  const { notification } = NotificationStore.getState()
  expect(notification && isLasting(notification)).toBe(true)
  const removed = vi.fn()
  void notification?.until?.then(removed)

  beforeSending.mockRejectedValueOnce(new UserError('Not now'))
  expect(await pay(0)).toMatchObject({ kind: 'failed', wasSent: false })
  drawing.draw(<Sale order="2" />)
  await new Promise(resolve => setTimeout(resolve))
  expect(removed).not.toHaveBeenCalled()
  service.mockResolvedValueOnce(Response.json({ code: '1' }))
  expect(await pay(2)).toMatchObject({ kind: 'done' })
  expect(removed).toHaveBeenCalled()
  expect(resultRemoved).not.toHaveBeenCalled()
})

test.each([
  ['a success', async () => Response.json({ code: '1' })],
  ['the refusal of a request that the browser has repeated', async () => Response.json({ code: '0' })],
  ['a lost answer', async () => Promise.reject(new TypeError('Failed to fetch'))],
])('after %s the screen shows the change, also if the services first answer from an older copy', async (_, answer) => {
  vi.useFakeTimers()
  let changedAt = Number.POSITIVE_INFINITY
  const read = async () => Response.json({ code: '1', data: Date.now() < changedAt + 10_000 ? 'old' : 'new' })
  vi.stubGlobal('fetch', (url: string) => (url.includes(String(sell.path)) ? service() : read()))
  service.mockImplementationOnce(() => {
    changedAt = Date.now()
    return answer()
  })
  drawing.draw(<Orders />)
  await vi.advanceTimersByTimeAsync(0)
  void writes[1]?.send({ id: 1 }, { moves: '60 ZTK' })
  await vi.advanceTimersByTimeAsync(1000)
  expect(drawing.text()).toBe('old free')
  await vi.advanceTimersByTimeAsync(15_000)
  expect(drawing.text()).toBe('new free')
})

test('after a lost answer the user reads that it may have taken effect', async () => {
  service.mockRejectedValueOnce(new TypeError('Failed to fetch'))
  expect(await send()).toMatchObject({ kind: 'failed' })
  expect(notice()).toContain('是否已经生效')
})

test.each([
  [{ code: '2', msg: 'Sold out' }, 'Sold out'],
  [{ code: '2' }, '服务拒绝了此请求'],
  [{ code: '0', msg: 'Closed' }, 'Closed'],
])('the answer %j shows "%s"', async (reply, shown) => {
  service.mockResolvedValueOnce(Response.json(reply))
  await send()
  expect(JSON.stringify(notice() ?? '')).toContain(shown)
})
