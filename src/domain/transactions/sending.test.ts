import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import type { MemoData } from '@chainlib/chain/objects'
import { TransactionBuilder } from '@chainlib/chain/transaction/TransactionBuilder'
import { Apis } from '@chainlib-ws'
import { decodeMemo } from '@domain/wallet/keys/decodeMemo'
import { keyring } from '@domain/wallet/keys/keyring'
import { WalletUnlockActions, WalletUnlockStore } from '@domain/wallet/keys/unlock'
import { openKeysOf } from '@testing/testLogin'
import { connect, joinWorld, leaveWorld } from '@testing/testWorld'
import { NotificationStore } from '@ui/messages/NotificationStore'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { World } from '../../../sandbox/world'
import type { Outcome } from './operations'
import { process_transaction } from './process_transaction'
import { sendOperations } from './sendOperations'
import { sendTransfer, type TransferRequest } from './sendTransfer'
import { TransactionConfirmActions } from './TransactionConfirmActions'
import { TransactionConfirmStore } from './TransactionConfirmStore'

const core = '1.3.0'
const payment: TransferRequest = { from_account: 'harbor-7', to_account: 'marble-21', amount: 12_345n, asset: core }

let world: World
beforeEach(async () => {
  world = await joinWorld('sending')
  await openKeysOf('harbor-7', 'quiet-lantern-19')
})
afterEach(async () => {
  keyring.lock()
  TransactionConfirmActions.close()
  await leaveWorld(world)
})

async function balanceOf(name: string, asset = core): Promise<number> {
  const account = await FetchChain('getAccount', name)
  const balance = await FetchChain('getObject', account?.balances[asset] ?? '')
  return Number(balance?.['balance'])
}

const phase = () => TransactionConfirmStore.getState().slot.phase
const until = (wanted: string) => vi.waitFor(() => expect(phase()).toBe(wanted))
const refuse = (words: string) =>
  world.chain.calls.disturb({ method: 'broadcast_transaction_with_callback', do: 'refuse', text: words })

/** Sends and brings the confirm dialog up. */
async function begin(request: Partial<TransferRequest> = {}) {
  const task = sendTransfer({ ...payment, ...request })
  const end: { outcome?: Outcome; error?: Error } = {}
  task.then(
    outcome => Object.assign(end, { outcome }),
    error => Object.assign(end, { error }),
  )
  await until('waiting')
  return { task, end }
}

test('a payment reaches its payee with a memo in any script, once the user agrees', async () => {
  const before = await balanceOf('marble-21')
  const { task } = await begin({ memo: '三月货款 ✓' })
  expect(await balanceOf('marble-21')).toBe(before)
  TransactionConfirmActions.broadcast()
  TransactionConfirmActions.broadcast()
  expect(await task).toBe('included')
  expect(phase()).toBe('empty')
  await vi.waitFor(async () => expect(await balanceOf('marble-21')).toBe(before + 12_345))

  const payee = await openKeysOf('marble-21', 'silver-anchor-44')
  const memo = payee.history?.[0]?.op[1]['memo'] as MemoData
  expect(decodeMemo(memo)).toEqual({ text: '三月货款 ✓' })
})

test('a declined payment is cancelled, and so is one that another takes the place of', async () => {
  const first = await begin()
  const second = await begin()
  expect(await first.task).toBe('cancelled')
  TransactionConfirmActions.close()
  expect(await second.task).toBe('cancelled')
  expect(world.chain.calls.recorded('broadcast_transaction_with_callback')).toEqual([])
})

test('a refusal comes back with its reason, and a second try sends the same payment', async () => {
  const { task, end } = await begin()
  refuse('10 assert_exception: Assert Exception\nInsufficient balance')
  TransactionConfirmActions.broadcast()
  await until('refused')
  expect(TransactionConfirmStore.getState().slot).toMatchObject({ reason: 'Insufficient balance' })
  expect(end).toEqual({})

  world.chain.calls.calm({})
  TransactionConfirmActions.broadcast()
  expect(await task).toBe('included')
  const [tried, sent] = world.chain.calls.recorded('broadcast_transaction_with_callback')
  expect(JSON.stringify(sent?.params.at(-1))).toBe(JSON.stringify(tried?.params.at(-1)))
})

test('a refusal whose place is taken ends its own task only', async () => {
  const first = await begin()
  refuse('no')
  TransactionConfirmActions.broadcast()
  const second = { transaction: new TransactionBuilder(), appendParams: undefined, expiresIn: undefined }
  const [settle, fail] = [vi.fn(), vi.fn()]
  TransactionConfirmActions.confirm({ ...second, settle, fail })
  await vi.waitFor(() => expect(first.end.error?.message).toBe('no'))
  expect(phase()).toBe('waiting')
  expect([...settle.mock.calls, ...fail.mock.calls]).toEqual([])
})

test('a line that is cut after the sending leaves the payment unconfirmed, never failed', async () => {
  const { task } = await begin()
  world.chain.calls.disturb({ method: 'broadcast_transaction_with_callback', do: 'cut' })
  TransactionConfirmActions.broadcast()
  expect(await task).toBe('unconfirmed')
  expect(phase()).toBe('empty')
})

const notice = () => NotificationStore.getState().notification

/** The user agrees, and hears nothing for half a minute. */
function agreeAndWait(): void {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  TransactionConfirmActions.broadcast()
  vi.advanceTimersByTime(30_000)
  vi.useRealTimers()
}

test('without news the task ends after half a minute; a late block still counts', async () => {
  world.chain.holdNotices(true)
  const transfer = { from: '1.2.1124470', to: '1.2.1124512', amount: { amount: 5n, asset_id: core } }
  const task = sendOperations([['transfer', transfer]], { expiresIn: 900 })
  await until('waiting')
  agreeAndWait()
  expect(await task).toBe('unconfirmed')
  expect(notice()?.message).toContain('尚未收到确认')
  world.chain.holdNotices(false)
  await vi.waitFor(() => expect(notice()?.level).toBe('success'))
})

test('the user hears of a late refusal, too', async () => {
  const { task } = await begin()
  world.chain.calls.disturb({ method: 'get_objects', do: 'hang' })
  agreeAndWait()
  expect(await task).toBe('unconfirmed')
  refuse('Too <late>')
  world.chain.calls.calm({ method: 'get_objects' })
  await vi.waitFor(() =>
    expect(notice()).toMatchObject({ level: 'error', message: expect.stringContaining('Too &lt;late') }),
  )
  expect(phase()).toBe('empty')
})

test('a node that keeps silent holds no task', async () => {
  world.chain.calls.disturb({ method: 'get_required_fees', do: 'hang' })
  const [tr, end] = [new TransactionBuilder(), vi.fn()]
  tr.add_type_operation('account_update', { account: '1.2.1124470' })
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  process_transaction(tr).catch(end)
  await vi.advanceTimersByTimeAsync(15_000)
  vi.useRealTimers()
  expect(end).toHaveBeenCalledWith(expect.objectContaining({ message: expect.stringContaining('请检查网络') }))
})

test('without a connection the user hears what to do, before the dialog and in it', async () => {
  world.chain.calls.disturb({ method: 'get_required_fees', do: 'cut' })
  await expect(sendTransfer(payment)).rejects.toThrow('请检查网络')
  world.chain.calls.calm({})
  await connect()
  await begin()
  await Apis.close()
  TransactionConfirmActions.broadcast()
  await until('refused')
  expect(TransactionConfirmStore.getState().slot).toMatchObject({ reason: expect.stringContaining('请检查网络') })
})

test.each([
  [{ to_account: 'nobody-9' }, 'nobody-9'],
  [{ asset: 'NOTHING' }, 'NOTHING'],
  [{ amount: 10n ** 30n }, /总共只有 [\d,.]+ BTS/],
])('%o is refused before the user is asked', async (request, named) => {
  await expect(sendTransfer({ ...payment, ...request })).rejects.toThrow(named)
  expect(phase()).toBe('empty')
})

test('a memo for somebody who cannot read it is refused before the user is asked', async () => {
  const { objects } = world.chain
  const payee = [...objects.all('1.2')].find(({ name }) => name === 'pebble-3')
  if (!payee) throw new Error('The sandbox lacks pebble-3')
  const memo_key = 'BTS1111111111111111111111111111111114T1Anm'
  world.chain.change(changed => changed.putAny({ ...payee, options: { ...payee.options, memo_key } }))
  const toPayee = { ...payment, to_account: 'pebble-3' }
  await expect(sendTransfer({ ...toPayee, memo: 'thanks' })).rejects.toThrow('pebble-3 无法接收备注')
  await begin(toPayee)
})

test('without open keys the user is asked for them first, and may decline', async () => {
  keyring.lock()
  const task = sendTransfer(payment)
  await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toBe('account'))
  WalletUnlockActions.cancel()
  expect(await task).toBe('cancelled')
})
