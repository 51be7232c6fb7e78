import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import { soleKey } from '@domain/wallet/keys/accountKeys'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { keyOfSeed } from '../../../../sandbox/chain/signatures'
import type { World } from '../../../../sandbox/world'
import { hasNewPassword } from './hasNewPassword'

let world: World
beforeEach(async () => {
  world = await joinWorld('new password')
})
afterEach(async () => {
  vi.useRealTimers()
  await leaveWorld(world)
})

test.each([
  ['takes effect late', true],
  ['is never included', false],
])('after a change of password that %s, the keys of the account say which one holds', async (_, isIncluded) => {
  const account = await FetchChain('getAccount', 'harbor-7')
  if (!account) throw new Error('The sandbox lacks harbor-7')
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  const answer = vi.fn()
  void hasNewPassword(account, 'louder-lantern-20').then(answer)
  await vi.advanceTimersByTimeAsync(5000)
  expect(answer).not.toHaveBeenCalled()

  const active = soleKey(keyOfSeed('harbor-7activelouder-lantern-20'))
  if (isIncluded) world.chain.change(objects => objects.putAny({ ...objects.need('1.2', account.id), active }))
  else await vi.advanceTimersByTimeAsync(60_000)
  world.chain.makeBlock()
  await vi.waitFor(() => expect(answer).toHaveBeenCalledWith(isIncluded), 5000)
})
