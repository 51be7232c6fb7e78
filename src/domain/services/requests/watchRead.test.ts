import { queryClient } from '@core/queryClient'
import { QueryObserver } from '@tanstack/react-query'
import { expect, test } from 'vitest'
import { watchRead } from './watchRead'

test('a balance is the same if an older copy of the services has answered another one in between', async () => {
  let balance = 100
  const queryFn = async () => ({ data: { balance }, outcome: { kind: 'done' } })
  const page = new QueryObserver(queryClient, { queryKey: ['services', '/api/balance'], queryFn })
  const leave = page.subscribe(() => {})
  await page.refetch()
  const showsSame = watchRead({ path: '/api/balance' })
  balance = 60
  await page.refetch()
  balance = 100
  expect(await showsSame()).toBe(true)
  balance = 60
  expect(await showsSame()).toBe(false)
  leave()
})
