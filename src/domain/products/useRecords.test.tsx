import { refreshReads } from '@core/freshReads'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { drawText } from '@testing/drawText'
import { memoryStorage } from '@testing/memoryStorage'
import { NotificationActions } from '@ui/messages/NotificationActions'
import * as v from 'valibot'
import { expect, test, vi } from 'vitest'
import { type RecordPage, recordPage } from './recordPage'
import { useRecords } from './useRecords'

const endpoint: Endpoint<RecordPage<string>> = { path: '/api/ledger', data: recordPage(v.string()) }
let ledger: ReturnType<typeof useRecords<string>>
function Ledger() {
  ledger = useRecords(endpoint, page => ({ page }))
  const { pages = [], loading, failed, hasMore } = ledger
  return `${pages.flatMap(({ list }) => list)} ${loading ? 'loading' : failed ? 'failed' : hasMore ? 'more' : 'end'}`
}

const first = { list: ['a'], total: 11, pageNum: 1 }

test.each<[what: string, pages: readonly (object | null)[], shown: readonly string[]]>([
  ['a ledger without data is empty', [null], [' end']],
  ['the first page lacks its records', [{ ...first, list: [] }], [' failed']],
  ['an empty last page ends the ledger', [first, { list: [], total: 11, pageNum: 2 }], ['a more', 'a end']],
  [
    'an earlier one is missing',
    [
      { ...first, total: 21 },
      { total: 21, pageNum: 2 },
    ],
    ['a more', 'a failed'],
  ],
  ['a later page without data can be loaded again', [first, null, null], ['a more', 'a failed', 'a failed']],
])('%s', async (_, pages, shown) => {
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  const replies = pages.map(data => Response.json({ code: '1', data }))
  vi.stubGlobal('fetch', async () => replies.shift())
  const drawing = drawText(<Ledger />)
  for (const [index, text] of shown.entries()) {
    if (index > 0) ledger.loadMore()
    await vi.waitFor(() => expect([replies.length, drawing.text()]).toEqual([pages.length - index - 1, text]))
  }
  drawing.remove()
})

test('a refusal of the next page is told, one of its repetition is not', async () => {
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  const [page, next] = [first, { ...first, pageNum: 2, total: 30 }].map(data => ({ code: '1', data }))
  const busy = { code: '0', msg: 'busy' }
  const replies = [page, busy, next, page, busy].map(body => Response.json(body))
  vi.stubGlobal('fetch', async () => replies.shift())
  const tell = vi.spyOn(NotificationActions, 'warning')
  const drawing = drawText(<Ledger />)
  await vi.waitFor(() => expect(drawing.text()).toBe('a more'))
  ledger.loadMore()
  await vi.waitFor(() => expect(drawing.text()).toBe('a failed'))
  expect(tell).toHaveBeenCalledOnce()
  ledger.loadMore()
  await vi.waitFor(() => expect(drawing.text()).toBe('a,a more'))
  await refreshReads()
  expect(drawing.text()).toBe('a,a more')
  expect([tell.mock.calls.length, replies.length]).toEqual([1, 0])
  drawing.remove()
})

test('the reason why the next page is missing stays until the services answer', async () => {
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  const away = new Response()
  const page = () => Response.json({ code: '1', data: first })
  const replies = [page(), away, away, page(), away]
  vi.stubGlobal('fetch', async () => replies.shift())
  const drawing = drawText(<Ledger />)
  await vi.waitFor(() => expect(drawing.text()).toBe('a more'))
  ledger.loadMore()
  await vi.waitFor(() => expect(drawing.text()).toBe('a failed'))
  await refreshReads()
  expect([drawing.text(), ledger.outcome?.kind, replies.length]).toEqual(['a failed', 'failed', 2])
  await refreshReads()
  await vi.waitFor(() => expect(drawing.text()).toBe('a more'))
  await refreshReads()
  await vi.waitFor(() => expect(ledger.outcome?.kind).toBe('failed'))
  expect([drawing.text(), replies.length]).toEqual(['a more', 0])
  drawing.remove()
})

test('a first page that is missing is requested again without a sign, but not after a tap', async () => {
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  const replies = [new Response()]
  let answer = (_: Response) => {}
  vi.stubGlobal('fetch', async () => replies.shift() ?? new Promise<Response>(resolve => (answer = resolve)))
  const drawing = drawText(<Ledger />)
  await vi.waitFor(() => expect(drawing.text()).toBe(' failed'))
  void refreshReads()
  await new Promise(resolve => setTimeout(resolve))
  expect([drawing.text(), ledger.outcome?.kind]).toEqual([' failed', 'failed'])
  ledger.loadMore()
  await vi.waitFor(() => expect(drawing.text()).toBe(' loading'))
  answer(Response.json({ code: '1', data: first }))
  await vi.waitFor(() => expect(drawing.text()).toBe('a more'))
  expect(ledger.outcome).toBeUndefined()
  drawing.remove()
})

test('a next page that is missing is loading again after a tap', async () => {
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  const replies = [Response.json({ code: '1', data: first }), new Response(), new Promise(() => {})]
  vi.stubGlobal('fetch', async () => replies.shift())
  const drawing = drawText(<Ledger />)
  await vi.waitFor(() => expect(drawing.text()).toBe('a more'))
  for (const text of ['a failed', 'a loading']) {
    ledger.loadMore()
    await vi.waitFor(() => expect(drawing.text()).toBe(text))
  }
  expect(ledger.failed).toBe(false)
  drawing.remove()
})

test('the next page takes the place of a repetition, which follows it, and two taps send one request', async () => {
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  const page = (list: readonly string[], pageNum = 1) =>
    Response.json({ code: '1', data: { list, total: 12, pageNum } })
  // Meanwhile "new" has moved "b" to the next page.
  const replies = [page(['a', 'b']), new Promise(() => {}), page(['b'], 2), page(['new', 'a']), page(['b'], 2)]
  vi.stubGlobal('fetch', async () => replies.shift())
  const drawing = drawText(<Ledger />)
  await vi.waitFor(() => expect(drawing.text()).toBe('a,b more'))
  void refreshReads()
  ledger.loadMore()
  ledger.loadMore()
  await vi.waitFor(() => expect(drawing.text()).toBe('new,a,b end'))
  expect(replies).toHaveLength(0)
  drawing.remove()
})

test('a next page that fails in place of a repetition says so', async () => {
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  const page = Response.json({ code: '1', data: first })
  const replies = [page, new Promise(() => {}), new Response(), page.clone()]
  vi.stubGlobal('fetch', async () => replies.shift())
  const drawing = drawText(<Ledger />)
  await vi.waitFor(() => expect(drawing.text()).toBe('a more'))
  void refreshReads()
  await ledger.loadMore()
  await vi.waitFor(() => expect(drawing.text()).toBe('a failed'))
  expect(replies).toHaveLength(1)
  drawing.remove()
})
