import { drawText } from '@testing/drawText'
import { memoryStorage } from '@testing/memoryStorage'
import { NotificationStore } from '@ui/messages/NotificationStore'
import * as v from 'valibot'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Endpoint } from './Endpoint'
import { FetchUtil } from './FetchUtil'
import { notifyRefusal } from './notifyRefusal'
import { type ServiceWrite, useServiceWrite } from './useServiceWrite'

const service = vi.fn<() => Promise<Response>>()
const sell: Endpoint<unknown> = { path: '/api/fund/sell', data: v.unknown() }

let write: ServiceWrite<unknown>
function Sale() {
  write = useServiceWrite(sell, FetchUtil.get)
  return write.busy ? 'busy' : 'free'
}

let drawing: ReturnType<typeof drawText>
beforeEach(() => {
  service.mockReset()
  vi.stubGlobal('fetch', service)
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  drawing = drawText(<Sale />)
})
afterEach(() => drawing.remove())
const notice = () => NotificationStore.getState().notification?.message

test('a second tap sends nothing, and the button is free afterwards', async () => {
  let answer = (_: Response) => {}
  service.mockReturnValueOnce(new Promise(resolve => (answer = resolve)))
  const outcomes = Promise.all([write.send({ id: 1 }), write.send({ id: 1 })])
  await vi.waitFor(() => expect(drawing.text()).toBe('busy'))
  answer(Response.json({ code: '1' }))
  expect(await outcomes).toMatchObject([{ kind: 'ok' }, { kind: 'ok' }])
  expect(service).toHaveBeenCalledOnce()
  await vi.waitFor(() => expect(drawing.text()).toBe('free'))
})

test('after a lost answer the user reads that it may have taken effect', async () => {
  service.mockRejectedValueOnce(new TypeError('Failed to fetch'))
  expect(await write.send({ id: 1 })).toMatchObject({ kind: 'failed' })
  expect(notice()).toContain('是否已经生效')
})

test.each([
  [{ code: '2', msg: 'Sold out' }, 'Sold out'],
  [{ code: '2' }, '服务拒绝了此请求'],
  [{ code: '0', msg: 'Closed' }, 'Closed'],
])('the answer %j shows "%s"', async (reply, shown) => {
  service.mockResolvedValueOnce(Response.json(reply))
  notifyRefusal(await write.send({ id: 1 }))
  expect(JSON.stringify(notice() ?? '')).toContain(shown)
})
