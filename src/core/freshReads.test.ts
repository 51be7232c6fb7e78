import { InfiniteQueryObserver, QueryObserver } from '@tanstack/react-query'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { isQuietRead, refreshReads, resumeReads } from './freshReads'
import { queryClient } from './queryClient'

const asked: string[] = []
/** How long an answer takes. */
let answerMs = 0
const read = {
  queryKey: ['services'],
  queryFn: async ({ pageParam = 1 }: { pageParam?: unknown }) => {
    asked.push(`${pageParam}${isQuietRead() ? ' quietly' : ''}`)
    await new Promise(resolve => setTimeout(resolve, answerMs))
    return asked.length
  },
}

beforeEach(() => {
  vi.useFakeTimers()
  answerMs = 0
  asked.length = 0
  queryClient.clear()
})
afterEach(() => void vi.useRealTimers())

test('the reads on the screen are repeated quietly, at once and for two minutes after the last change', async () => {
  new QueryObserver(queryClient, read).subscribe(() => {})
  await vi.advanceTimersByTimeAsync(1)
  void refreshReads()
  await vi.advanceTimersByTimeAsync(4000)
  void refreshReads()
  await vi.advanceTimersByTimeAsync(300_000)
  expect(asked).toEqual(['1', ...Array<string>(8).fill('1 quietly')])
})

test('a first read starts again when the user is back, and may ask for a login', async () => {
  answerMs = 8000
  new QueryObserver(queryClient, read).subscribe(() => {})
  await vi.advanceTimersByTimeAsync(1000)
  void resumeReads()
  await vi.advanceTimersByTimeAsync(8001)
  expect(asked).toEqual(['1', '1'])
})

test('a read that has failed before is not restarted when the user is back: it may have ended without a login', async () => {
  const queryFn = async () => {
    await read.queryFn({})
    throw new Error('This needs a login')
  }
  new QueryObserver(queryClient, { ...read, queryFn, retry: false }).subscribe(() => {})
  await vi.advanceTimersByTimeAsync(1)
  answerMs = 1000
  void resumeReads()
  await vi.advanceTimersByTimeAsync(500)
  void resumeReads()
  await vi.advanceTimersByTimeAsync(5000)
  expect(asked).toEqual(['1', '1 quietly'])
})

test('on a slow line the figures stay fresh however often the user pays', async () => {
  answerMs = 8000
  const page = new QueryObserver(queryClient, read)
  page.subscribe(() => {})
  const ages: number[] = []
  for (let seconds = 0; seconds < 120; seconds += 5) {
    void refreshReads()
    await vi.advanceTimersByTimeAsync(5000)
    ages.push(Date.now() - page.getCurrentResult().dataUpdatedAt)
  }
  expect(Math.max(...ages.slice(1))).toBeLessThan(30_000)
})

test('a read that was sent before a payment starts again, and the payment waits for its answer', async () => {
  const page = new QueryObserver(queryClient, read)
  page.subscribe(() => {})
  await vi.advanceTimersByTimeAsync(1)
  answerMs = 1000
  void page.refetch()
  await vi.advanceTimersByTimeAsync(500)
  const refreshed = refreshReads().then(() => page.getCurrentResult().data)
  await vi.advanceTimersByTimeAsync(1000)
  expect(await refreshed).toBe(3)
})

test('a ledger gets the page that the user waits for, and later new records on all pages', async () => {
  const pages = { initialPageParam: 1, getNextPageParam: (_: unknown, all: readonly unknown[]) => all.length + 1 }
  const ledger = new InfiniteQueryObserver(queryClient, { ...read, ...pages })
  ledger.subscribe(() => {})
  await vi.advanceTimersByTimeAsync(1)
  answerMs = 1000
  void ledger.fetchNextPage()
  void refreshReads()
  await vi.advanceTimersByTimeAsync(8000)
  expect(asked).toEqual(['1', '2', '1 quietly', '2'])
  expect(ledger.getCurrentResult().data?.pages).toEqual([3, 4])
})
