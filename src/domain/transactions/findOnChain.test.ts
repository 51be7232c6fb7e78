import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { expect, test, vi } from 'vitest'
import { findAccount, lookUpAccount } from './findOnChain'

test('an account that the node has renamed is not returned for its old name', async () => {
  const world = await joinWorld('renamed')
  const { id } = await findAccount('harbor-7')
  world.chain.change(objects => objects.put('1.2', { ...objects.need('1.2', id), name: 'harbor-8' }))
  await vi.waitFor(async () => expect(await FetchChain('getAccount', id)).toMatchObject({ name: 'harbor-8' }))
  await expect(lookUpAccount('harbor-7')).rejects.toThrow('harbor-7')
  expect(await lookUpAccount(id)).toMatchObject({ id })
  await leaveWorld(world)
})
