import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import { text } from '@core/i18n/text'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { afterEach, expect, test, vi } from 'vitest'
import { findAccount, lookUpAccount } from './findOnChain'

afterEach(() => {
  vi.useRealTimers()
})

test('an account is found on a slow line; without a connection the user reads so after 3 s', async () => {
  vi.useFakeTimers()
  const world = await joinWorld('slow')
  world.chain.calls.disturb({ method: '*', do: 'delay', ms: 6000 })
  const slow = findAccount('marble-21')
  await vi.advanceTimersByTimeAsync(6100)
  expect(await slow).toMatchObject({ name: 'marble-21' })
  await leaveWorld(world)
  const refused = expect(findAccount('harbor-7')).rejects.toThrow(text('app.chain_unreachable'))
  await vi.advanceTimersByTimeAsync(3100)
  await refused
})

test('after the phone has slept there is time to connect again, but not without end', async () => {
  vi.useFakeTimers()
  const sleep = async () => {
    vi.setSystemTime(Date.now() + 30_000)
    await vi.advanceTimersByTimeAsync(3100)
  }
  const found = findAccount('pebble-3')
  await sleep()
  const world = await joinWorld('awake')
  await vi.advanceTimersByTimeAsync(1000)
  expect(await found).toMatchObject({ name: 'pebble-3' })
  await leaveWorld(world)
  const refused = expect(findAccount('harbor-7')).rejects.toThrow(text('app.chain_unreachable'))
  await sleep()
  await vi.advanceTimersByTimeAsync(3100)
  await refused
})

test('an account that the node has renamed is not returned for its old name', async () => {
  const world = await joinWorld('renamed')
  const { id } = await findAccount('harbor-7')
  world.chain.change(objects => objects.put('1.2', { ...objects.need('1.2', id), name: 'harbor-8' }))
  await vi.waitFor(async () => expect(await FetchChain('getAccount', id)).toMatchObject({ name: 'harbor-8' }))
  await expect(lookUpAccount('harbor-7')).rejects.toThrow('harbor-7')
  expect(await lookUpAccount(id)).toMatchObject({ id })
  await leaveWorld(world)
})
