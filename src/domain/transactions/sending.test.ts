import 'fake-indexeddb/auto'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import { chainClock } from '@chainlib/chain/chainClock'
import type { ChainAccount, MemoData } from '@chainlib/chain/objects'
import { TransactionBuilder } from '@chainlib/chain/transaction/TransactionBuilder'
import { PrivateKey } from '@chainlib/ecc'
import { Apis } from '@chainlib-ws'
import { defaultFeeAsset } from '@core/config'
import { queryClient } from '@core/queryClient'
import { storage } from '@core/storage'
import { UserError } from '@core/UserError'
import { followUser, loginOut } from '@domain/accounts/userEvents'
import { AccountActions } from '@domain/user/AccountActions'
import { AddressIndex } from '@domain/wallet/keys/AddressIndex'
import { signersOf } from '@domain/wallet/keys/accountKeys'
import { decodeMemo } from '@domain/wallet/keys/decodeMemo'
import { keyring } from '@domain/wallet/keys/keyring'
import {
  currentNeed,
  openersOf,
  validatePassword,
  WalletUnlockActions,
  WalletUnlockStore,
} from '@domain/wallet/keys/unlock'
import { openWallet } from '@domain/wallet/openWallet'
import { QueryObserver } from '@tanstack/react-query'
import { memoryStorage } from '@testing/memoryStorage'
import { pendingTransaction } from '@testing/pendingTransaction'
import { openKeysOf } from '@testing/testLogin'
import { connect, holdTime, joinWorld, leaveWorld, passTime } from '@testing/testWorld'
import { NotificationStore } from '@ui/messages/NotificationStore'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { chainId } from '../../../sandbox/chain/seed'
import { addressesOf } from '../../../sandbox/chain/signatures'
import { storedWallet, writeStoredWallet } from '../../../sandbox/wallet/storedWallet'
import type { World } from '../../../sandbox/world'
import { changePassword } from './changePassword'
import { type Outcome, tapped } from './operations'
import { process_transaction } from './process_transaction'
import { sendOperations } from './sendOperations'
import { sendTransfer, type TransferRequest } from './sendTransfer'
import { SentStore } from './sent/SentStore'
import { TransactionConfirmActions } from './TransactionConfirmActions'
import { TransactionConfirmStore } from './TransactionConfirmStore'

const core = '1.3.0'
type Payment = Omit<TransferRequest, 'watch'>
const payment: Payment = { from_account: 'harbor-7', to_account: 'marble-21', amount: 12_345n, asset: core }

let world: World
let harbor: ChainAccount
followUser()
beforeEach(async () => {
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  world = await joinWorld('sending')
  harbor = await openKeysOf('harbor-7', 'quiet-lantern-19')
  AccountActions.setCurrentAccount('harbor-7')
})
afterEach(async () => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  WalletUnlockActions.lock()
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

const send = (request: Payment) => sendTransfer({ ...tapped(), ...request })
const outcomeOf = async (request: Payment) => (await send(request)).outcome

/** Sends and brings the confirm dialog up. */
async function begin(request: Partial<Payment> = {}) {
  const task = outcomeOf({ ...payment, ...request })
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
  // On a slow line each further question would delay the payment. The fee is asked for in two assets.
  const asked = (method: string) => world.chain.calls.recorded(method).length
  expect(['get_potential_signatures', 'get_required_fees', 'get_required_signatures'].map(asked)).toEqual([1, 2, 1])
  await vi.waitFor(async () => expect(await balanceOf('marble-21')).toBe(before + 12_345))

  const payee = await openKeysOf('marble-21', 'silver-anchor-44')
  const memo = payee.history?.[0]?.op[1]['memo'] as MemoData
  expect(decodeMemo(memo)).toEqual({ text: '三月货款 ✓' })
})

test('an account without the usual fee coin pays the fee in one that it has', async () => {
  const usual = harbor.balances[defaultFeeAsset[0]]
  const balance = [...world.chain.objects.all('2.5')].find(({ id }) => id === usual)
  if (!balance) throw new Error('harbor-7 lacks the usual coin')
  world.chain.change(changed => changed.putAny({ ...balance, balance: 0 }))
  await vi.waitFor(() => expect(balanceOf('harbor-7', defaultFeeAsset[0])).resolves.toBe(0))
  const { task } = await begin()
  TransactionConfirmActions.broadcast()
  expect(await task).toBe('included')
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
  refuse('10 assert_exception: Assert Exception\nThe payee is locked')
  TransactionConfirmActions.broadcast()
  await until('refused')
  expect(TransactionConfirmStore.getState().slot).toMatchObject({ reason: 'The payee is locked', wasBroadcast: true })
  expect(end).toEqual({})

  world.chain.calls.calm({})
  world.chain.makeBlock()
  TransactionConfirmActions.broadcast()
  expect(await task).toBe('included')
  const [tried, sent] = world.chain.calls.recorded('broadcast_transaction_with_callback')
  expect(JSON.stringify(sent?.params.at(-1))).toBe(JSON.stringify(tried?.params.at(-1)))
})

test('a payment that must not be sent any more says why in the dialog', async () => {
  const beforeSending = vi.fn().mockRejectedValueOnce(new UserError('Too late'))
  const { task } = await begin({ beforeSending })
  TransactionConfirmActions.broadcast()
  await until('refused')
  expect(TransactionConfirmStore.getState().slot).toMatchObject({ reason: 'Too late', wasBroadcast: false })
  expect(world.chain.calls.recorded('broadcast_transaction_with_callback')).toEqual([])
  TransactionConfirmActions.broadcast()
  expect(await task).toBe('included')
})

test.each([
  ['a log-out', loginOut],
  ['another payment', () => begin()],
  ['a closed dialog', () => TransactionConfirmActions.close()],
])('%s cancels a payment that is checked once more after the confirmation', async (_, interrupt) => {
  const { task } = await begin()
  world.chain.calls.disturb({ method: 'get_objects', do: 'hang' })
  const asked = world.chain.calls.recorded('get_objects').length
  TransactionConfirmActions.broadcast()
  await vi.waitFor(() => expect(world.chain.calls.recorded('get_objects').length).toBeGreaterThan(asked))
  await interrupt()
  expect(await task).toBe('cancelled')
  world.chain.calls.calm({})
  TransactionConfirmActions.close()

  // By the time the next payment is included, the cancelled one would have been sent.
  await openKeysOf('harbor-7', 'quiet-lantern-19')
  const next = await begin()
  TransactionConfirmActions.broadcast()
  expect(await next.task).toBe('included')
  expect(world.chain.calls.recorded('broadcast_transaction_with_callback')).toHaveLength(1)
})

test('no dialog opens for a form that the user has left', async () => {
  const leaving = new AbortController()
  world.chain.calls.disturb({ method: 'get_required_fees', do: 'hang' })
  const task = outcomeOf({ ...payment, signal: leaving.signal })
  await vi.waitFor(() => expect(world.chain.calls.recorded('get_required_fees')[0]).toBeDefined())
  leaving.abort()
  world.chain.calls.calm({})
  expect(await task).toBe('cancelled')
  expect(phase()).toBe('empty')
})

test('a refusal whose place is taken ends its own task only', async () => {
  const first = await begin()
  refuse('no')
  world.chain.calls.disturb({ method: 'broadcast_transaction_with_callback', do: 'hang' })
  TransactionConfirmActions.broadcast()
  await until('sending')
  const [settle, fail] = [vi.fn(), vi.fn()]
  TransactionConfirmStore.confirm(pendingTransaction({ settle, fail }))
  world.chain.calls.calm({})
  await vi.waitFor(() => expect(first.end.error?.message).toBe('no'))
  expect(phase()).toBe('waiting')
  expect([...settle.mock.calls, ...fail.mock.calls]).toEqual([])
})

const notice = () => NotificationStore.getState().notification
const broadcasting = 'broadcast_transaction_with_callback'

test('a payment whose answer is lost is looked for, and found once there is a connection again', async () => {
  const { task, end } = await begin()
  world.chain.calls.disturb({ method: broadcasting, do: 'cut' })
  holdTime(world)
  TransactionConfirmActions.broadcast()
  await passTime(world, 1)
  expect(SentStore.searchOf('harbor-7')).toBe('searching')
  expect(end).toEqual({})
  const connected = connect()
  await passTime(world, 4)
  await connected
  expect(await task).toBe('included')
  expect(notice()).toMatchObject({ level: 'success', message: '已向 marble-21 转出 0.12345 BTS' })
})

test('a lost payment that no block includes in time did not happen, even after an equal one', async () => {
  const first = await begin()
  TransactionConfirmActions.broadcast()
  expect(await first.task).toBe('included')

  const { task, end } = await begin()
  world.chain.calls.disturb({ method: broadcasting, do: 'answer', body: null })
  holdTime(world)
  TransactionConfirmActions.broadcast()
  await passTime(world, 13)
  expect(end).toEqual({})
  await passTime(world, 22)
  expect(await task).toBe('cancelled')
  expect(notice()).toMatchObject({ level: 'error', message: expect.stringContaining('“已向 marble-21 转出') })
})

test('a lost payment is not called over because the node names a time far ahead', async () => {
  const { task, end } = await begin()
  world.chain.calls.disturb({ method: broadcasting, do: 'answer', body: null })
  holdTime(world)
  TransactionConfirmActions.broadcast()
  await passTime(world, 1)
  world.chain.misdate('/ws/1', 20 * 3_600_000)
  await passTime(world, 12)
  expect(end).toEqual({})
  await passTime(world, 22)
  expect(await task).toBe('cancelled')
})

test('a payment expires after 15 s of the chain’s time if the phone’s clock is hours fast and the connection new', async () => {
  await begin()
  const { slot } = TransactionConfirmStore.getState()
  const transaction = 'task' in slot ? slot.task.transaction : undefined
  const hours = 3 * 3_600_000
  world.chain.misdate('/ws/1', -hours)
  chainClock.forgetHead()
  TransactionConfirmActions.broadcast()
  await vi.waitFor(() => expect(world.chain.calls.recorded(broadcasting)).toHaveLength(1))
  expect(Number(transaction?.expiration) * 1000 - (Date.now() - hours)).toBeLessThan(20_000)
})

test.each([
  // The user types the password, or the node takes its time.
  'before the dialog opens',
  'before "Confirm"',
  'after "Confirm"',
])('a payment asks again if another page sends one %s', async moment => {
  const task = outcomeOf(payment)
  const payElsewhere = () => storage.set('latestPayment', Math.random())
  if (moment === 'before the dialog opens') payElsewhere()
  await until('waiting')
  if (moment === 'before "Confirm"') payElsewhere()
  world.chain.calls.disturb({ method: 'get_objects', do: 'hang' })
  TransactionConfirmActions.broadcast()
  await until('checking')
  if (moment === 'after "Confirm"') payElsewhere()
  world.chain.calls.calm({})
  await until('refused')
  expect(world.chain.calls.recorded('broadcast_transaction_with_callback')).toEqual([])
  // The user looks for the other payment, for longer than this one would have been valid.
  world.clock.advance(20_000)
  TransactionConfirmActions.broadcast()
  expect(await task).toBe('included')
})

test('the question about a payment of another page does not wait for services that hang', async () => {
  const queryFn = () => new Promise(() => {})
  onTestFinished(new QueryObserver(queryClient, { queryKey: ['services'], queryFn }).subscribe(() => {}))
  await begin()
  storage.set('latestPayment', Math.random())
  holdTime(world)
  TransactionConfirmActions.broadcast()
  await passTime(world, 2)
  expect(phase()).toBe('refused')
})

test('a payment of another page is asked about although a closed dialog was still checking for one', async () => {
  const { task } = await begin()
  world.chain.calls.disturb({ method: 'get_objects', do: 'hang' })
  const reads = () => world.chain.calls.recorded('get_objects').length
  const before = reads()
  TransactionConfirmActions.broadcast()
  await vi.waitFor(() => expect(reads()).toBeGreaterThan(before))
  TransactionConfirmActions.close()
  expect(await task).toBe('cancelled')
  await begin()
  storage.set('latestPayment', Math.random())
  world.chain.calls.calm({})
  // The node answers in order. The task that waited for its late answer then goes on.
  await FetchChain('getObject', '2.0.0')
  await new Promise(resolve => setTimeout(resolve))
  TransactionConfirmActions.broadcast()
  await until('refused')
  expect(world.chain.calls.recorded(broadcasting)).toEqual([])
})

test('without news the task ends after two minutes as unconfirmed, never failed; a late block still counts', async () => {
  const { task } = await begin()
  world.chain.holdNotices(true)
  world.chain.calls.disturb({ method: 'get_block', do: 'hang' })
  holdTime(world)
  TransactionConfirmActions.broadcast()
  await passTime(world, 119)
  expect(SentStore.isBusy()).toBe(true)
  await passTime(world, 2)
  expect(await task).toBe('unconfirmed')
  expect(SentStore.isBusy()).toBe(false)
  expect(phase()).toBe('empty')
  world.chain.calls.calm({})
  await passTime(world, 4)
  expect(notice()?.level).toBe('success')
})

test('a late refusal says what did not happen', async () => {
  const { task } = await begin()
  refuse('Too late')
  for (const method of [broadcasting, 'get_block']) world.chain.calls.disturb({ method, do: 'hang' })
  holdTime(world)
  TransactionConfirmActions.broadcast()
  await passTime(world, 121)
  expect(await task).toBe('unconfirmed')
  world.chain.calls.calm({})
  await passTime(world, 1)
  expect(notice()).toMatchObject({ level: 'error', message: expect.stringContaining('“已向 marble-21 转出') })
  expect(phase()).toBe('empty')
})

test('the next payment waits for the result of the previous one', async () => {
  world.chain.holdBlocks(true)
  const first = await begin()
  TransactionConfirmActions.broadcast()
  await until('sending')
  const second = await begin()
  TransactionConfirmActions.broadcast()
  await until('checking')
  await until('waiting')
  // The keys may lock before the user confirms again.
  expect(TransactionConfirmStore.getState().slot).toMatchObject({ task: { transaction: { signer_private_keys: [] } } })
  world.chain.holdBlocks(false)
  expect(await first.task).toBe('included')
  TransactionConfirmActions.broadcast()
  expect(await second.task).toBe('included')
  expect(world.chain.calls.recorded(broadcasting)).toHaveLength(2)
})

test('a payment that the node was too slow for expires by its next confirmation only', async () => {
  const { task } = await begin()
  world.chain.calls.disturb({ method: 'get_objects', do: 'hang' })
  holdTime(world)
  TransactionConfirmActions.broadcast()
  await passTime(world, 11)
  expect(phase()).toBe('refused')
  world.chain.calls.calm({})
  await passTime(world, 30)
  TransactionConfirmActions.broadcast()
  await passTime(world, 4)
  expect(phase()).toBe('empty')
  expect(await task).toBe('included')
})

test('a task ends also when the node never answers', async () => {
  world.chain.calls.disturb({ method: 'get_required_fees', do: 'hang' })
  const [tr, end] = [new TransactionBuilder(), vi.fn()]
  tr.add_type_operation('account_update', { account: '1.2.1124470' })
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  process_transaction(tr).catch(end)
  await vi.advanceTimersByTimeAsync(15_000)
  vi.useRealTimers()
  expect(end).toHaveBeenCalledWith(expect.objectContaining({ message: expect.stringContaining('请检查网络') }))
})

test('without a connection a message says what to do, before the dialog and in it', async () => {
  world.chain.calls.disturb({ method: 'get_required_fees', do: 'cut' })
  await expect(send(payment)).rejects.toThrow('请检查网络')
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
  await expect(send({ ...payment, ...request })).rejects.toThrow(named)
  expect(phase()).toBe('empty')
})

test('a memo for an account without a memo key is refused before the dialog opens', async () => {
  const { objects } = world.chain
  const payee = [...objects.all('1.2')].find(({ name }) => name === 'pebble-3')
  if (!payee) throw new Error('The sandbox lacks pebble-3')
  const memo_key = 'BTS1111111111111111111111111111111114T1Anm'
  world.chain.change(changed => changed.putAny({ ...payee, options: { ...payee.options, memo_key } }))
  const toPayee = { ...payment, to_account: 'pebble-3' }
  await expect(send({ ...toPayee, memo: 'thanks' })).rejects.toThrow('pebble-3 无法接收备注')
  await begin(toPayee)
})

/** Unlocks as the dialog does. */
function unlockWith(password: string): boolean {
  const { need } = WalletUnlockStore.getState()
  const keys = need && validatePassword(password, currentNeed(need))
  if (keys) WalletUnlockActions.change(keys)
  return keys !== undefined
}

test('without open keys the user is asked for them while the node answers, and may decline', async () => {
  keyring.lock()
  world.chain.calls.disturb({ method: 'get_potential_signatures', do: 'hang' })
  const task = outcomeOf(payment)
  await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toEqual(signersOf(harbor)))
  WalletUnlockActions.cancel()
  expect(await task).toBe('cancelled')
})

test('a new password asks at once for the owner key, and for no other that would then be refused', async () => {
  keyring.lock()
  world.chain.calls.disturb({ method: 'get_potential_signatures', do: 'hang' })
  const task = sendOperations([['account_update', changePassword(harbor, 'louder-lantern-20')]])
  const [[owner] = []] = harbor.owner.key_auths
  await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toEqual([owner]))
  WalletUnlockActions.cancel()
  expect(await task).toBe('cancelled')
})

test.each(['', 'thanks'])(
  'a payment that waits for the password takes the new one of another device, and goes on: memo "%s"',
  async memo => {
    keyring.lock()
    const task = outcomeOf({ ...payment, memo })
    await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toBeDefined())
    const { owner, active, new_options: options } = changePassword(harbor, 'louder-lantern-20')
    const account = world.chain.objects.need('1.2', harbor.id)
    world.chain.change(changed => changed.putAny({ ...account, owner, active, options }))
    await vi.waitFor(() => expect(unlockWith('louder-lantern-20')).toBe(true))
    await until('waiting')
    TransactionConfirmActions.broadcast()
    expect(await task).toBe('included')
  },
)

test('a payment that waits at "confirm" while the keys lock asks for them again, and never goes out without', async () => {
  const { task } = await begin()
  keyring.lock()
  TransactionConfirmActions.broadcast()
  await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toEqual(signersOf(harbor)))
  WalletUnlockActions.cancel()
  await until('waiting')
  expect(world.chain.calls.recorded('broadcast_transaction_with_callback')).toEqual([])

  TransactionConfirmActions.broadcast()
  await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toBeDefined())
  expect(unlockWith('quiet-lantern-19')).toBe(true)
  expect(await task).toBe('included')
})

test('a payment whose account has got other keys since the tap is not sent, and the user is told to log in', async () => {
  const { task } = await begin()
  const { objects } = world.chain
  const { active } = objects.need('1.2', '1.2.1124512')
  world.chain.change(changed => changed.put('1.2', { ...objects.need('1.2', harbor.id), active, owner: active }))
  TransactionConfirmActions.broadcast()
  await until('refused')
  expect(TransactionConfirmStore.getState().slot).toMatchObject({ reason: expect.stringContaining('请登录该账户') })
  expect(world.chain.calls.recorded(broadcasting)).toEqual([])
  TransactionConfirmActions.close()
  expect(await task).toBe('cancelled')
})

test('a payment whose last check leads to a login, which locks the keys, is sent', async () => {
  const { task } = await begin({ beforeSending: async () => keyring.lock() })
  TransactionConfirmActions.broadcast()
  expect(await task).toBe('included')
})

test('a payment asks for the password if the chain reveals, after its keys were read, that the phone has slept', async () => {
  // The phone's clock was set back by as much.
  await begin({ beforeSending: async () => world.clock.advance(7_200_000) })
  TransactionConfirmActions.broadcast()
  await until('checking')
  await until('waiting')
  TransactionConfirmActions.broadcast()
  await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toEqual(signersOf(harbor)))
  expect(world.chain.calls.recorded('broadcast_transaction_with_callback')).toEqual([])
})

test.each([
  ['a payment', {}],
  ['a transaction that got its keys before the dialog', { keepsKeys: true }],
] as const)('%s, stopped by its last check, does not keep the keys', async (_, options) => {
  const transfer = { from: harbor.id, to: '1.2.1124512', amount: { amount: 5n, asset_id: core } }
  const beforeSending = vi.fn().mockRejectedValueOnce(new UserError('Closed'))
  const task = sendOperations([['transfer', transfer]], { ...options, beforeSending })
  await until('waiting')
  TransactionConfirmActions.broadcast()
  await until('refused')
  keyring.lock()
  TransactionConfirmActions.broadcast()
  await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toEqual(signersOf(harbor)))
  expect(unlockWith('quiet-lantern-19')).toBe(true)
  expect(await task).toBe('included')
})

test('a transaction that keeps its keys is sent although they have been locked since', async () => {
  const transfer = { from: harbor.id, to: '1.2.1124512', amount: { amount: 5n, asset_id: core } }
  const task = sendOperations([['transfer', transfer]], { keepsKeys: true, onConfirming: () => keyring.lock() })
  await until('waiting')
  TransactionConfirmActions.broadcast()
  expect(await task).toBe('included')
})

test('a memo key alone cannot pay', async () => {
  const main = await FetchChain('getAccount', 'zorb-main')
  if (!main) throw new Error('The sandbox lacks zorb-main')
  AccountActions.setCurrentAccount('zorb-main')
  keyring.lock()
  const keys = new Map([[main.options.memo_key, PrivateKey.fromSeed('sandbox service memo key')]])
  keyring.open({ login: { account: 'zorb-main', keys } })
  const task = outcomeOf({ ...payment, from_account: 'zorb-main' })
  await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toEqual(signersOf(main)))
  expect(unlockWith('open-counter-58')).toBe(true)
  await until('waiting')
  TransactionConfirmActions.broadcast()
  expect(await task).toBe('included')
})

test('an account whose key is in the local wallet pays with the password of that wallet, whichever account is logged in', async () => {
  const keys = { 'pebble-3activenarrow-bridge-27': ['pebble-3'] }
  const wishes = { version: 2, password: 'wallet password', brainKey: 'anchor bottle candle', keys } as const
  await writeStoredWallet(storedWallet({ ...wishes, chainId }))
  await openWallet(chainId)
  const task = outcomeOf({ ...payment, from_account: 'pebble-3', asset: 'ZORB.ZDV' })
  await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toBeDefined())
  expect(openersOf(WalletUnlockStore.getState().need ?? [])).toEqual({ account: undefined, wallet: 'default' })
  expect(unlockWith('quiet-lantern-19')).toBe(false)
  expect(unlockWith('wallet password')).toBe(true)
  await until('waiting')
  TransactionConfirmActions.broadcast()
  expect(await task).toBe('included')

  // The same key also signs for an account that does not name it, if the others that the account names suffice without its own key.
  const [pebble, stranger] = await FetchChain('getAccount', ['pebble-3', 'zorb-main'])
  const [key = ''] = pebble ? signersOf(pebble) : []
  const [address = ''] = addressesOf(key)
  vi.spyOn(AddressIndex, 'getState').mockReturnValue({ addresses: new Map([[address, key]]) })
  const byPebble = (weight: number) => [pebble?.id ?? '', weight] as const
  const byStranger = (weight: number) => [stranger?.id ?? '', weight] as const
  for (const [others, suffice] of [
    [{ account_auths: [byPebble(2)] }, true],
    [{ address_auths: [[address, 2]] }, true],
    [{ account_auths: [byPebble(1)], address_auths: [[address, 1]] }, true],
    [{ account_auths: [byPebble(1)] }, false],
    [{ account_auths: [byPebble(1), byStranger(1)] }, false],
    [{ account_auths: [byPebble(1), byStranger(2)] }, false],
  ] as const) {
    const key_auths = harbor.active.key_auths.map(([own]) => [own, 2] as const)
    const active = { weight_threshold: 2, key_auths, account_auths: [], address_auths: [], ...others }
    world.chain.change(changed => changed.put('1.2', { ...world.chain.objects.need('1.2', harbor.id), active }))
    await vi.waitFor(() => expect(ChainStore.getAccount('harbor-7')).toMatchObject({ active }))
    keyring.lock()
    const task = outcomeOf(payment)
    await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toBeDefined())
    expect(unlockWith('wallet password'), JSON.stringify(others)).toBe(suffice)
    if (!suffice) unlockWith('quiet-lantern-19')
    await until('waiting')
    TransactionConfirmActions.broadcast()
    expect(await task).toBe('included')
  }

  // The open login suffices too: nothing is asked.
  const marble = world.chain.objects.need('1.2', '1.2.1124512')
  const account_auths = [byPebble(1), [harbor.id, 1]] as const
  const active = { ...marble.active, weight_threshold: 1, account_auths }
  world.chain.change(changed => changed.put('1.2', { ...marble, active }))
  await vi.waitFor(() => expect(ChainStore.getAccount('marble-21')).toMatchObject({ active }))
  keyring.lock()
  await openKeysOf('harbor-7', 'quiet-lantern-19')
  const byLogin = await begin({ from_account: 'marble-21', to_account: 'harbor-7' })
  TransactionConfirmActions.broadcast()
  expect(await byLogin.task).toBe('included')

  // The node says which keys can sign, but does not name the account that has those of the wallet.
  for (const [weight, suffices] of [
    [2, true],
    [1, false],
  ] as const) {
    const key_auths = harbor.active.key_auths.map(([own]) => [own, 2] as const)
    const active = { weight_threshold: 2, key_auths, account_auths: [byPebble(weight)], address_auths: [] }
    const payer = world.chain.objects.need('1.2', harbor.id)
    world.chain.change(changed => changed.put('1.2', { ...payer, active, owner: active }))
    await connect()
    await FetchChain('getAccount', ['harbor-7', 'marble-21'])
    keyring.lock()
    world.chain.calls.disturb({ method: 'get_full_accounts', do: 'hang' })
    holdTime(world)
    const unnamed = outcomeOf(payment)
    const lastAsked = () => world.chain.calls.recorded('get_full_accounts').at(-1)?.params
    await vi.waitFor(() => expect(JSON.stringify(lastAsked())).toContain(pebble?.id))
    await passTime(world, 4)
    await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toBeDefined())
    expect(unlockWith('wallet password'), `weight ${weight}`).toBe(suffices)
    if (!suffices) unlockWith('quiet-lantern-19')
    await until('waiting')
    world.chain.calls.calm({})
    TransactionConfirmActions.broadcast()
    await until('empty')
    expect(await unnamed).toBe('included')
    vi.useRealTimers()
  }
})

test('an account without a key on this phone is refused before the user is asked', async () => {
  await expect(send({ ...payment, from_account: 'marble-21' })).rejects.toThrow('没有可用的私钥')
})
