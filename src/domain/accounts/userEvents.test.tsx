import { memoryStorage } from '@testing/memoryStorage'
import { pendingTransaction } from '@testing/pendingTransaction'
import 'fake-indexeddb/auto'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import { STORAGE_KEY } from '@core/storage'
import { TradeRecord } from '@domain/market/recent/TradeRecord'
import { TransactionConfirmStore } from '@domain/transactions/TransactionConfirmStore'
import { AccountActions } from '@domain/user/AccountActions'
import { AccountStore } from '@domain/user/AccountStore'
import { soleKey } from '@domain/wallet/keys/accountKeys'
import { keyring } from '@domain/wallet/keys/keyring'
import { restoreWallet, switchWallet } from '@domain/wallet/manageWallets'
import { closeWallet, loadWalletData, openWallet } from '@domain/wallet/openWallet'
import type { LinkedAccount } from '@domain/wallet/storage/walletDatabase'
import { drawText } from '@testing/drawText'
import { createWithPassword } from '@testing/newAccount'
import { openKeysOf } from '@testing/testLogin'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { placeOrder } from '../../../sandbox/chain/market/placeOrder'
import { chainId } from '../../../sandbox/chain/seed'
import { keyOfSeed } from '../../../sandbox/chain/signatures'
import { storedWallet } from '../../../sandbox/wallet/storedWallet'
import type { World } from '../../../sandbox/world'
import { AccountChoiceStore } from './AccountChoiceStore'
import { forgetLinked } from './linkedAccounts'
import { getMyAccounts } from './myAccounts'
import {
  accountNamed,
  followUser,
  loggedIn,
  loginOut,
  openWalletPicked,
  sharedAccountFound,
  walletChanged,
  walletPicked,
} from './userEvents'

const reportChange = await vi.hoisted(async () => (await import('@testing/pages')).stubStorageEvents())
const stored = new Map<string, string>()
vi.stubGlobal('localStorage', memoryStorage(stored))

let world: World
beforeAll(async () => {
  world = await joinWorld('user events')
  followUser()
  await openWallet(chainId)
  await loadWalletData()
})
afterAll(() => leaveWorld(world))
beforeEach(() => loginOut())

const user = () => AccountStore.getState().currentAccount

const harborSeed = 'harbor-7activequiet-lantern-19'
const pebbleSeed = 'pebble-3activenarrow-bridge-27'

/** Restores a wallet, as the screen does. `keys`: the accounts that the user has had with it, by the seed of a key. */
async function restore(
  name: string,
  keys: Readonly<Record<string, readonly string[]>>,
  chain = chainId,
  change = (record: LinkedAccount) => record,
): Promise<void> {
  const wishes = { chainId: chain, version: 2, password: 'wallet password', brainKey: 'words', keys } as const
  const { wallet, private_keys, linked_accounts } = storedWallet(wishes)
  await restoreWallet(name, {
    wallet: [{ ...wallet }],
    private_keys,
    linked_accounts: linked_accounts.map(record => ({ ...change(record) })),
  })
  await walletChanged()
}

/** Picks another wallet, then this one, and returns the user and the accounts of the question. */
async function pickAgain(name: string, other = 'two'): Promise<readonly [string | undefined, readonly string[]]> {
  for (const picked of [other, name]) {
    await switchWallet(picked)
    await walletChanged()
  }
  return [user(), choices()]
}
const choices = () => AccountChoiceStore.getState().choices

test('an account that came from a wallet leaves with it, one with a login stays', async () => {
  await restore('one', { [harborSeed]: ['harbor-7'] })
  expect(user()).toBe('harbor-7')
  await restore('two', { [pebbleSeed]: ['pebble-3'] })
  expect(user()).toBe('pebble-3')
  vi.resetModules()
  const restarted = await import('@domain/user/AccountStore')
  expect(restarted.AccountStore.getState().currentAccount).toBe('pebble-3')

  await switchWallet('one')
  await walletChanged()
  expect(user()).toBe('harbor-7')
  AccountActions.linkAccount('marble-21')
  await switchWallet('two')
  await walletPicked()
  await vi.waitFor(() => expect(choices()).toEqual(['pebble-3']))
  expect(user()).toBe('marble-21')
})

test.each([
  ['a log-out', 'harbor-7', undefined],
  ['another login', 'harbor-7', 'marble-21'],
  ['the first login', undefined, 'marble-21'],
])('%s in another page locks the keys at once, and cancels what waits for a confirmation', async (_, before, next) => {
  if (before) AccountActions.linkAccount(before)
  AccountActions.setToken('session')
  await openKeysOf('harbor-7', 'quiet-lantern-19')
  const settle = vi.fn()
  TransactionConfirmStore.confirm(pendingTransaction({ settle }))

  stored.clear()
  if (next) stored.set(`${STORAGE_KEY}currentAccount`, JSON.stringify(next))
  reportChange(next && 'user')
  expect(AccountStore.getState()).toMatchObject({ currentAccount: next, token: undefined })
  expect(keyring.isOpen()).toBe(false)
  expect(settle).toHaveBeenCalledWith('cancelled')
})

test('the placed orders are those of the user, not of former users of the phone', async () => {
  for (const name of ['harbor-7', 'marble-21']) loggedIn(name, {})
  placeOrder(world.chain, { as: 'harbor-7', sells: [20, 'BTS'], wants: [0.5, 'ZORB.USDT'] })
  placeOrder(world.chain, { as: 'marble-21', sells: [20, 'BTS'], wants: [0.6, 'ZORB.USDT'] })
  await loadWalletData()
  await vi.waitFor(() => expect([...AccountStore.getState().linkedAccounts]).toContain('harbor-7'))
  for (const name of ['harbor-7', 'marble-21'])
    await vi.waitUntil(() => ChainStore.getAccount(name)?.history?.some(({ op }) => 'min_to_receive' in op[1]))

  const drawing = drawText(<TradeRecord />)
  await vi.waitFor(() => expect(drawing.text()).toContain('0.6'))
  expect(drawing.text()).not.toContain('0.5')
  drawing.remove()
})

test('the user says once which account is theirs: anyone can let a known key sign for one of their own', async () => {
  const harbor = await FetchChain('getAccount', 'harbor-7')
  if (!harbor) throw new Error('The sandbox lacks harbor-7')
  await restore('three', { [harborSeed]: [] })
  expect([user(), choices()]).toEqual([undefined, ['harbor-7']])

  createWithPassword(world.chain, 'a-harbor-7', 'thief of accounts', ({ active }) => ({
    active: { ...active, key_auths: [...active.key_auths, ...harbor.active.key_auths].sort() },
  }))
  expect(await pickAgain('three')).toEqual([undefined, ['harbor-7', 'a-harbor-7']])
  accountNamed('harbor-7')
  expect(choices()).toEqual([])
  for (let time = 0; time < 5; time += 1) expect(await pickAgain('three')).toEqual(['harbor-7', []])

  // Also where other keys have to sign too.
  const setActive = (active: typeof harbor.active) =>
    world.chain.change(objects => objects.putAny({ ...objects.need('1.2', harbor.id), active }))
  setActive({ ...harbor.active, weight_threshold: 2 })
  expect(await pickAgain('three')).toEqual(['harbor-7', []])
  // After a change of the password only the other account has the key.
  setActive({ ...harbor.active, key_auths: [[keyOfSeed('of the new password'), 1]] })
  expect(await pickAgain('three')).toEqual([undefined, ['a-harbor-7']])
  setActive(harbor.active)

  expect(await pickAgain('three')).toEqual(['harbor-7', []])
  loginOut()
  expect(await pickAgain('three')).toEqual([undefined, ['harbor-7', 'a-harbor-7']])
  accountNamed('a-harbor-7')
  sharedAccountFound('a-harbor-7')
  expect(await pickAgain('three')).toEqual([undefined, ['harbor-7', 'a-harbor-7']])
})

test('of several accounts of a wallet, only the one used last opens without a question', async () => {
  const question = [undefined, ['harbor-7', 'pebble-3', 'a-harbor-7']]
  await restore('empty', {})
  // Old records do not say which one that is, and there is none of an account whose key was imported.
  for (const [wallet, imported] of [
    ['one-known', []],
    ['both', ['harbor-7']],
  ] as const) {
    await restore(wallet, { [harborSeed]: imported, [pebbleSeed]: ['pebble-3'] })
    expect([user(), choices()]).toEqual(question)
  }
  for (const name of ['pebble-3', 'harbor-7']) {
    accountNamed(name)
    expect(await pickAgain('both', 'empty')).toEqual([name, []])
  }
  await openWalletPicked(AbortSignal.abort())
  expect([user(), choices()]).toEqual(['harbor-7', []])
  await openWalletPicked()
  expect([user(), choices()]).toEqual(['harbor-7', ['pebble-3', 'a-harbor-7']])
  // A log-out in an earlier version has only removed its account.
  forgetLinked('harbor-7')
  AccountActions.forgetUser()
  expect(choices()).toEqual([])
  await openWalletPicked()
  expect([user(), choices()]).toEqual(question)

  accountNamed('harbor-7')
  loginOut()
  expect(await pickAgain('both', 'empty')).toEqual(question)
})

test('a log-out that the databases could not store holds until the next login', async () => {
  const logOutUnstored = () => {
    const transaction = vi.spyOn(IDBDatabase.prototype, 'transaction').mockImplementation(() => {
      throw new DOMException('Connection to Indexed Database server lost', 'UnknownError')
    })
    loginOut()
    transaction.mockRestore()
  }
  await restore('closed', { [harborSeed]: ['harbor-7'] })
  accountNamed('harbor-7')
  expect(await pickAgain('closed', 'empty')).toEqual(['harbor-7', []])
  logOutUnstored()

  await restore('withheld', { [pebbleSeed]: ['pebble-3'] })
  accountNamed('pebble-3')
  expect(await pickAgain('withheld', 'empty')).toEqual(['pebble-3', []])
  await closeWallet()
  loginOut()
  await openWallet(chainId)
  await loadWalletData()

  expect(await pickAgain('withheld', 'empty')).toEqual([undefined, ['pebble-3']])
  expect(await pickAgain('closed', 'empty')).toEqual([undefined, ['harbor-7', 'a-harbor-7']])
  accountNamed('harbor-7')
  logOutUnstored()
  accountNamed('harbor-7')
  expect(await pickAgain('closed', 'empty')).toEqual(['harbor-7', []])
  expect(stored.keys()).not.toContain(`${STORAGE_KEY}pendingLogOuts`)
})

test('a wallet finds an account that has got its key since the last look', async () => {
  await restore('early', { 'an early key': [] })
  const active = soleKey(keyOfSeed('an early key'))
  createWithPassword(world.chain, 'fern-5', 'amber-window-81', () => ({ active }))
  expect(await pickAgain('early', 'empty')).toEqual([undefined, ['fern-5']])
})

test.each([
  ['names it', 'other-chain', (record: LinkedAccount) => record],
  ['is too old to name one', 'old-records', (record: LinkedAccount) => ({ ...record, chainId: '' })],
])(
  'an account of the same name on another chain, whose record %s, can be of another owner',
  async (_, wallet, change) => {
    await restore(wallet, { [harborSeed]: ['harbor-7'] }, '12ab34cd', change)
    expect([user(), choices()]).toEqual([undefined, ['harbor-7', 'a-harbor-7']])
    accountNamed('harbor-7')
    expect(await pickAgain(wallet)).toEqual(['harbor-7', []])
  },
)

test('an account that others let a key of the user sign for shows nowhere as theirs before they name it', async () => {
  const [harbor, marble] = await FetchChain('getAccount', ['harbor-7', 'marble-21'])
  if (!harbor || !marble) throw new Error('The sandbox lacks an account')
  const active = { ...marble.active, key_auths: [...marble.active.key_auths, ...harbor.active.key_auths].sort() }
  world.chain.change(objects => objects.putAny({ ...objects.need('1.2', marble.id), active }))
  await restore('known-key', { [harborSeed]: [] })
  expect(choices()).toContain('marble-21')
  // The first account of the user is still free.
  expect(getMyAccounts()).toEqual([])

  accountNamed('harbor-7')
  placeOrder(world.chain, { as: 'harbor-7', sells: [20, 'BTS'], wants: [0.7, 'ZORB.USDT'] })
  placeOrder(world.chain, { as: 'marble-21', sells: [20, 'BTS'], wants: [0.8, 'ZORB.USDT'] })
  const drawing = drawText(<TradeRecord />)
  await vi.waitFor(() => expect(drawing.text()).toContain('0.7'))
  // After a new connection, too.
  await loadWalletData()
  await vi.waitUntil(() => JSON.stringify(ChainStore.getAccount('marble-21')?.history).includes('"amount":80000'))
  expect(drawing.text()).not.toContain('0.8')
  expect(getMyAccounts()).toEqual(['harbor-7'])

  loggedIn('marble-21', {})
  await vi.waitFor(() => expect(getMyAccounts()).toEqual(['harbor-7', 'marble-21']))
  await vi.waitFor(() => expect(drawing.text()).toContain('0.8'))
  drawing.remove()
})
