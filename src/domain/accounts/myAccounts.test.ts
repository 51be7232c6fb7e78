import { memoryStorage } from '@testing/memoryStorage'
import { pendingTransaction } from '@testing/pendingTransaction'
import 'fake-indexeddb/auto'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import { PrivateKey } from '@chainlib/ecc'
import { Apis } from '@chainlib-ws'
import { queryClient } from '@core/queryClient'
import { changePassword } from '@domain/transactions/changePassword'
import { TransactionConfirmStore } from '@domain/transactions/TransactionConfirmStore'
import { AccountActions } from '@domain/user/AccountActions'
import { AccountStore } from '@domain/user/AccountStore'
import { keysOfPassword, matchKeys, publicKeysOf, soleKey } from '@domain/wallet/keys/accountKeys'
import { keyring } from '@domain/wallet/keys/keyring'
import { PrivateKeyStore } from '@domain/wallet/keys/PrivateKeyStore'
import { requestUnlock } from '@domain/wallet/keys/unlock'
import { loadWalletData, openWallet } from '@domain/wallet/openWallet'
import { savedProperty } from '@domain/wallet/storage/database'
import { createWithPassword } from '@testing/newAccount'
import { unlockWalletWith } from '@testing/testLogin'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { keyOfSeed } from '../../../sandbox/chain/signatures'
import { storedWallet, writeStoredWallet } from '../../../sandbox/wallet/storedWallet'
import type { World } from '../../../sandbox/world'
import { AccountRefsStore } from './AccountRefsStore'
import { forgetLinked, rememberLinked } from './linkedAccounts'
import { accountsOfKeys, getAccountsOfWallet, getMyAccounts, isMyAccount, isOfWallet } from './myAccounts'
import { keepInWallet, losesKeys } from './password/keepInWallet'
import { followUser, loggedIn, loginOut } from './userEvents'

const stored = new Map<string, string>()
vi.stubGlobal('localStorage', memoryStorage(stored))

let world: World
beforeAll(async () => {
  world = await joinWorld('accounts')
  const chainId = Apis.chainId() ?? ''
  // A key of the stored wallet is the active key of pebble-3.
  const keys = { 'pebble-3activenarrow-bridge-27': [], 'an unused key': ['marble-21'] }
  const wishes = { chainId, version: 2, password: 'wallet password', brainKey: 'anchor bottle candle', keys } as const
  await writeStoredWallet(storedWallet(wishes))
  followUser()
  await openWallet(chainId)
  await loadWalletData()
})
afterAll(async () => {
  await leaveWorld(world)
})
beforeEach(() => loginOut())

const state = () => AccountStore.getState()
const linked = () => [...state().linkedAccounts].sort()

async function logIn(name: string, password: string): Promise<void> {
  const account = await FetchChain('getAccount', name)
  if (account) loggedIn(name, { login: { account: name, keys: matchKeys(account, password) } })
  AccountActions.setToken(`session of ${name}`)
}

test("an account is the user's if it is stored with the wallet and has a key there: neither is enough alone", async () => {
  await FetchChain('getAccount', ['marble-21', 'pebble-3'])
  // Of the last one the node has not answered yet.
  expect(['marble-21', 'pebble-3', 'tide-runner-5'].map(isMyAccount)).toEqual([false, true, undefined])
  expect([linked(), getMyAccounts()]).toEqual([['marble-21'], []])
  rememberLinked('pebble-3')
  await vi.waitFor(() => expect(getMyAccounts()).toEqual(['pebble-3']))
  expect(getMyAccounts()).toBe(getMyAccounts())
  expect(state().currentAccount).toBeUndefined()
  forgetLinked('pebble-3')
  await vi.waitFor(() => expect(getMyAccounts()).toEqual([]))
})

test('the accounts of the wallet are those that its stored keys sign for now, whatever the login can do', async () => {
  expect(getAccountsOfWallet()).toEqual(['pebble-3'])
  await logIn('harbor-7', 'quiet-lantern-19')
  expect([getMyAccounts(), getAccountsOfWallet()]).toEqual([['harbor-7'], ['pebble-3']])

  const { id, active } = (await FetchChain('getAccount', 'pebble-3')) ?? {}
  const setActive = (authority: typeof active) =>
    world.chain.change(objects => objects.putAny({ ...objects.need('1.2', id ?? ''), active: authority }))
  setActive(active && { ...active, weight_threshold: 2 })
  await vi.waitFor(() => expect(ChainStore.getAccount('pebble-3')?.active.weight_threshold).toBe(2))
  expect(getAccountsOfWallet()).toEqual(['pebble-3'])
  setActive(soleKey(keyOfSeed('pebble-3activeanother-bridge-28')))
  await vi.waitFor(() => expect(getAccountsOfWallet()).toEqual([]))
  setActive(active)
  await vi.waitFor(() => expect(getAccountsOfWallet()).toEqual(['pebble-3']))
})

test('a key in the wallet is enough while an account that signs beside it is still loading', async () => {
  const account = await FetchChain('getAccount', 'pebble-3')
  if (!account) throw new Error('The sandbox lacks pebble-3')
  const active = { ...account.active, weight_threshold: 2, account_auths: [['1.2.7', 1] as const] }
  expect(isOfWallet({ ...account, owner: active, active })).toBe(true)
})

test('a key that no account names is asked about once, in this run and later ones', async () => {
  const unused = PrivateKey.fromSeed('an unused key').toPublicKey().toString()
  const saved = savedProperty<readonly string[]>('no_account_refs', [])
  await vi.waitFor(async () => expect(await saved.read()).toEqual([unused]))
  await ChainStore.resetCache()
  await AccountRefsStore.loadDbData()
  await vi.waitFor(() => expect(AccountRefsStore.getState().account_refs.size).toBe(1))
  const asked = world.chain.calls.recorded('get_key_references').map(({ params }) => JSON.stringify(params))
  expect(asked.filter(keys => keys.includes(unused))).toHaveLength(1)
})

test('the wallet keeps the keys of a new password that no account has yet, and knows the account once it has them', async () => {
  unlockWalletWith('wallet password')
  const [harbor, pebble] = await FetchChain('getAccount', ['harbor-7', 'pebble-3'])
  expect([harbor, pebble].map(account => account && losesKeys(account))).toEqual([false, true])
  if (!pebble) return
  const restart = async () => {
    await ChainStore.resetCache()
    await AccountRefsStore.loadDbData()
    await vi.waitFor(() => expect(getAccountsOfWallet()).toBeDefined())
  }
  // Also after a return to the first password.
  for (const password of ['wider-bridge-28', 'narrow-bridge-27']) {
    await keepInWallet(pebble, password)
    expect(keysOfPassword('pebble-3', password).every(({ pubKey }) => PrivateKeyStore.hasKey(pubKey))).toBe(true)
    await restart()
    const { owner, active, new_options: options } = await changePassword(pebble, password)
    world.chain.change(objects => objects.putAny({ ...objects.need('1.2', pebble.id), owner, active, options }))
    await restart()
    expect(AccountRefsStore.getState().account_refs).toEqual(new Set([pebble.id]))
    expect(getAccountsOfWallet()).toEqual(['pebble-3'])
  }
})

test('a login makes one account the user, which the wallet remembers', async () => {
  await logIn('harbor-7', 'quiet-lantern-19')
  expect(state()).toMatchObject({ currentAccount: 'harbor-7', token: 'session of harbor-7' })
  expect(getMyAccounts()).toEqual(['harbor-7'])
  await loadWalletData()
  expect(linked()).toContain('harbor-7')
})

test('a log-out leaves nothing of the user behind', async () => {
  await logIn('harbor-7', 'quiet-lantern-19')
  const account = await FetchChain('getAccount', 'harbor-7')
  const loginKeys = account ? publicKeysOf(account) : []
  expect(loginKeys.some(key => keyring.isOfLogin(key))).toBe(true)
  stored.set('_vantrix_wallet__markets', '{}')
  queryClient.setQueryData(['fund', 'harbor-7'], 'rich')
  const unanswered = requestUnlock('wallet')
  const settle = vi.fn()
  TransactionConfirmStore.confirm(pendingTransaction({ settle }))
  loginOut()
  expect(await unanswered).toBe(false)
  expect(settle).toHaveBeenCalledWith('cancelled')
  expect(TransactionConfirmStore.getState().slot).toEqual({ phase: 'empty' })
  expect(state()).toMatchObject({ currentAccount: undefined, token: undefined })
  expect(keyring.isOpen()).toBe(false)
  // The next start then knows that a database that does not open is not forbidden.
  await vi.waitFor(() => expect([...stored.keys()]).toEqual(['_vantrix_wallet__databasesOpened']))
  AccountActions.setCurrentAccount('harbor-7')
  expect(loginKeys.some(key => keyring.isOfLogin(key))).toBe(false)
  AccountActions.setCurrentAccount(undefined)
  expect(queryClient.getQueryCache().getAll()).toEqual([])
  // The log-out does not close the wallet.
  await vi.waitFor(() => expect(linked()).toEqual(['marble-21']))
})

test('who imports a known key again has it looked up again: an account may have got it since', async () => {
  const unused = PrivateKey.fromSeed('an unused key').toPublicKey().toString()
  createWithPassword(world.chain, 'fern-5', 'amber-window-81', () => ({ active: soleKey(unused) }))
  expect(await accountsOfKeys([unused])).toEqual(['fern-5'])
  await vi.waitFor(() => expect(getAccountsOfWallet()).toEqual(['pebble-3', 'fern-5']))
  // The next start knows it too.
  await ChainStore.resetCache()
  await AccountRefsStore.loadDbData()
  await vi.waitFor(() => expect(getAccountsOfWallet()).toEqual(['pebble-3', 'fern-5']))
})
