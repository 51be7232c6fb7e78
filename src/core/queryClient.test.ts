import { InfiniteQueryObserver, QueryObserver } from '@tanstack/react-query'
import { expect, test, vi } from 'vitest'
import { isQuietRead, queryClient, refetchUntilCredited } from './queryClient'

test('balances are read again quietly after a payment, for the same user only; ledgers keep their pages', async () => {
  vi.useFakeTimers()
  const asked: string[] = []
  const queryFn = async ({ queryKey }: { queryKey: readonly unknown[] }) => {
    asked.push(`${queryKey[1]}${isQuietRead() ? ' quietly' : ''}`)
    return asked.length
  }
  const pages = { initialPageParam: 1, getNextPageParam: () => undefined }
  new QueryObserver(queryClient, { queryKey: ['services', 'balance'], queryFn }).subscribe(() => {})
  new InfiniteQueryObserver(queryClient, { queryKey: ['services', 'ledger'], queryFn, ...pages }).subscribe(() => {})
  let isSameUser = true
  refetchUntilCredited(() => isSameUser)
  await vi.advanceTimersByTimeAsync(20_000)
  isSameUser = false
  await vi.advanceTimersByTimeAsync(60_000)
  expect(asked).toEqual(['balance', 'ledger', 'balance quietly', 'balance quietly'])
  vi.useRealTimers()
})
