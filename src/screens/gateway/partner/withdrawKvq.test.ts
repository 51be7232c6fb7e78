import 'fake-indexeddb/auto'
import { findAsset } from '@domain/transactions/findOnChain'
import { TransactionConfirmActions } from '@domain/transactions/TransactionConfirmActions'
import { TransactionConfirmStore } from '@domain/transactions/TransactionConfirmStore'
import { WalletUnlockActions } from '@domain/wallet/keys/unlock'
import { openKeysOf } from '@testing/testLogin'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { addressOf } from '../../../../sandbox/desk/addresses'
import { localFetch } from '../../../../sandbox/localFetch'
import type { World } from '../../../../sandbox/world'
import { withdrawKvq } from './withdrawKvq'

let world: World
beforeEach(async () => {
  world = await joinWorld('withdrawing KVQ')
  vi.stubGlobal('fetch', localFetch(world))
  await openKeysOf('harbor-7', 'quiet-lantern-19')
})
afterEach(async () => {
  WalletUnlockActions.lock()
  TransactionConfirmActions.close()
  await leaveWorld(world)
})

const order = async (coin: string) => ({
  account: 'harbor-7',
  asset: await findAsset('KVQ'),
  address: addressOf(coin, 'a friend'),
  amount: 1_000_000n,
})

test.each(['QC', 'USDT'] as const)('%s is paid out for KVQ', async coin => {
  const end = withdrawKvq(await order(coin), coin)
  await vi.waitUntil(() => TransactionConfirmStore.getState().slot.phase === 'waiting')
  TransactionConfirmActions.broadcast()
  expect(await end).toBe('included')
  expect(world.desk.payouts).toMatchObject([{ coin, address: addressOf(coin, 'a friend'), amount: '100' }])
  expect(world.desk.unassigned).toEqual([])
})

test.each([
  ['names no account', { data: { coinType: 'QC', gateFeeType: '1', gateFee: 0 } }],
  [
    'is about another coin',
    { data: { coinType: 'USDT', intermediateAccount: 'kvq-bridge-usdt', gateFeeType: '1', gateFee: 0 } },
  ],
])('nothing is sent if the answer %s', async (_, body) => {
  world.disturbances.add({ path: 'rate/KVQ/QC', do: 'answer', body })
  await expect(withdrawKvq(await order('QC'), 'QC')).rejects.toThrow('无法识别')
  expect(world.chain.calls.recorded('broadcast_transaction_with_callback')).toEqual([])
})
