import 'fake-indexeddb/auto'
import { findAsset } from '@domain/transactions/findOnChain'
import { tapped } from '@domain/transactions/operations'
import { TransactionConfirmActions } from '@domain/transactions/TransactionConfirmActions'
import { TransactionConfirmStore } from '@domain/transactions/TransactionConfirmStore'
import { WalletUnlockActions } from '@domain/wallet/keys/unlock'
import { openKeysOf } from '@testing/testLogin'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { addressOf } from '../../../../sandbox/desk/addresses'
import { localFetch } from '../../../../sandbox/localFetch'
import type { World } from '../../../../sandbox/world'
import { readKvqTerms } from './kvqTerms'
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
  const end = withdrawKvq(await order(coin), coin, await readKvqTerms(coin), tapped())
  await vi.waitUntil(() => TransactionConfirmStore.getState().slot.phase === 'waiting')
  TransactionConfirmActions.broadcast()
  expect(await end).toMatchObject({ outcome: 'included', result: expect.stringContaining(coin) })
  expect(world.desk.payouts).toMatchObject([{ coin, address: addressOf(coin, 'a friend'), amount: '100' }])
  expect(world.desk.unassigned).toEqual([])
})

const gate = { coinType: 'QC', intermediateAccount: 'kvq-bridge-qc', gateFeeType: '1', gateFee: 0.002 }
const rates = (tradeRate: number) => ({ data: { withdraw: [{ coinType: 'QC', tradeRate, lowerLimit: 10 }] } })

test.each([
  ['names no account', 'rate/KVQ/QC', { data: { ...gate, intermediateAccount: undefined } }, '无法识别'],
  ['is about another coin', 'rate/KVQ/QC', { data: { ...gate, coinType: 'USDT' } }, '无法识别'],
  ['names a higher fee', 'rate/KVQ/QC', { data: { ...gate, gateFeeType: '2', gateFee: 15 } }, '手续费现为 15 QC。'],
  ['names a worse rate', 'exchange/list', rates(2), '兑换比例现为 1 QC = 2 KVQ。'],
])('nothing is sent if the partner’s answer %s', async (_, path, body, reason) => {
  const shown = await readKvqTerms('QC')
  world.disturbances.add({ path, do: 'answer', body })
  await expect(withdrawKvq(await order('QC'), 'QC', shown, tapped())).rejects.toThrow(reason)
  expect(world.chain.calls.recorded('broadcast_transaction_with_callback')).toEqual([])
})
