import { chainNode, setChainNode } from '@chainlib/chain/ChainNode'
import { soleKey } from '@domain/wallet/keys/accountKeys'
import { createWithPassword, ofStranger, withStranger } from '@testing/newAccount'
import { ScriptedNode } from '@testing/ScriptedNode'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { accountBy } from '../../../sandbox/chain/lookups'
import { registrar } from '../../../sandbox/chain/seed'
import type { World } from '../../../sandbox/world'
import { findOwners, readOwners } from './owners'

let world: World
beforeAll(async () => {
  world = await joinWorld('new accounts')
})
afterAll(() => leaveWorld(world))

let accounts = 0
type Change = Parameters<typeof createWithPassword>[3]

test.each<[string, Change, owners: string]>([
  ['the keys that were sent', undefined, 'user'],
  ['another owner key beside', ({ owner }) => ({ owner: withStranger(owner) }), 'shared'],
  ['another active key beside', ({ active }) => ({ active: withStranger(active) }), 'shared'],
  [
    'an account that may sign too',
    ({ active }) => ({ active: { ...active, account_auths: [[registrar, 1]] } }),
    'shared',
  ],
  ['another owner key', () => ({ owner: ofStranger }), 'shared'],
  ['another memo key', () => ({ memo_key: ofStranger.key_auths[0]?.[0] ?? '' }), 'shared'],
  ['only other keys', () => ({ owner: ofStranger, active: ofStranger }), 'others'],
])('a new account with %s', async (_, change, owners) => {
  accounts += 1
  const name = `fern-${accounts}`
  const { owner, active } = createWithPassword(world.chain, name, 'amber-window-81', change)
  const sent = [owner, active].flatMap(({ key_auths }) => key_auths.map(([key]) => key))
  const isSent = (key: string) => sent.includes(key)
  expect(await readOwners(name, isSent)).toBe(owners)
  // What its maker could do before the keys were replaced stays in force.
  const account = accountBy(world.chain.objects, name)
  world.chain.change(objects => objects.putAny({ ...objects.need('1.2', account?.id ?? ''), owner, active }))
  expect(await readOwners(name, isSent)).toBe(owners === 'user' ? 'user' : 'shared')
})

test('nothing is said of an account that no block has yet', async () => {
  expect(await readOwners('fern-99', () => true)).toBeUndefined()
})

test("the history of another user's account, which can be long, is not read", async () => {
  const reads = () => world.chain.calls.recorded('get_account_history').length
  const before = reads()
  expect(await readOwners('harbor-7', () => false)).toBe('others')
  expect(reads()).toBe(before)
})

test('an account that no block has is looked for more and more slowly', async () => {
  vi.useFakeTimers()
  const reads = () => world.chain.calls.recorded('get_full_accounts').length
  const before = reads()
  const search = new AbortController()
  const found = findOwners('fern-98', () => true, search.signal)
  await vi.advanceTimersByTimeAsync(10_000)
  expect(reads() - before).toBe(4)
  await vi.advanceTimersByTimeAsync(600_000)
  expect(reads() - before).toBeLessThan(25)
  search.abort()
  await vi.runOnlyPendingTimersAsync()
  expect(await found).toBeUndefined()
  vi.useRealTimers()
})

test('a node whose history never ends is given up', async () => {
  const world = chainNode()
  const [owner, active] = [soleKey('BTS1'), soleKey('BTS1')]
  const account = { id: '1.2.77', name: 'fern-77', owner, active, options: { memo_key: 'BTS1' } }
  let entries = 10 ** 6
  const page = () => Array.from({ length: 100 }, () => ({ id: `1.11.${entries--}`, op: [0, {}] }))
  setChainNode(new ScriptedNode([], { get_full_accounts: () => [['fern-77', { account }]], get_account_history: page }))
  await expect(readOwners('fern-77', () => true)).rejects.toThrow('how the account was created')
  setChainNode(world)
})
