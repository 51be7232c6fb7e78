import type { Endpoint } from '@domain/services/requests/Endpoint'
import { drawText } from '@testing/drawText'
import { memoryStorage } from '@testing/memoryStorage'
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
