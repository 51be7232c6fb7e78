import { memoryStorage } from '@testing/memoryStorage'
import 'fake-indexeddb/auto'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import { TransactionBuilder } from '@chainlib/chain/transaction/TransactionBuilder'
import { PrivateKey } from '@chainlib/ecc'
import { Apis } from '@chainlib-ws'
import { queryClient } from '@core/queryClient'
import { TransactionConfirmActions } from '@domain/transactions/TransactionConfirmActions'
import { TransactionConfirmStore } from '@domain/transactions/TransactionConfirmStore'
import { publicKeysOf } from '@domain/wallet/keys/accountKeys'
import { keyring } from '@domain/wallet/keys/keyring'
import { requestUnlock } from '@domain/wallet/keys/unlock'
import { openWallet, walletOpened } from '@domain/wallet/openWallet'
import { iDB, savedProperty } from '@domain/wallet/storage/database'
import { openKeysOf } from '@testing/testLogin'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { storedWallet, writeStoredWallet } from '../../../sandbox/wallet/storedWallet'
import type { World } from '../../../sandbox/world'
import { AccountActions } from './AccountActions'
import { AccountRefsStore } from './AccountRefsStore'
import { AccountStore } from './AccountStore'

const stored = new Map<string, string>()
vi.stubGlobal('localStorage', memoryStorage(stored))

let world: World
beforeAll(async () => {
  world = await joinWorld('accounts')
  const chainId = Apis.chainId() ?? ''
  // A key of the stored wallet is the active key of pebble-3.
  const keys = { 'pebble-3activenarrow-bridge-27': [], 'a key that nobody uses': ['marble-21'] }
  const wishes = { chainId, version: 2, password: 'wallet password', brainKey: 'anchor bottle candle', keys } as const
  await writeStoredWallet(storedWallet(wishes))
  await openWallet(chainId)
  await walletOpened()
})
afterAll(async () => {
  await leaveWorld(world)
})
beforeEach(() => AccountStore.loginOut())

const state = () => AccountStore.getState()
const linked = () => [...state().linkedAccounts].sort()
const record = (name: string) => stored.get(`_vantrix_wallet__${name}`)

async function logIn(name: string, password: string): Promise<void> {
  await openKeysOf(name, password)
  AccountActions.linkAccount(name)
  AccountActions.setToken(`session of ${name}`)
}

test('an opened wallet brings the accounts that it has stored, and those that its keys sign for', async () => {
  await AccountStore.loadDbData()
  await vi.waitFor(() => expect(linked()).toEqual(['marble-21', 'pebble-3']))
  await vi.waitFor(() => expect(AccountStore.getMyAccounts()).toEqual(['marble-21', 'pebble-3']))
  expect(AccountStore.getMyAccounts()).toBe(AccountStore.getMyAccounts())
  const [marble, pebble] = await FetchChain('getAccount', ['marble-21', 'pebble-3'])
  expect([marble, pebble, undefined].map(AccountStore.isMyAccount)).toEqual([false, true, undefined])
  expect(state().currentAccount).toBeUndefined()
})

test('a key that no account names is asked about once, in this run and later ones', async () => {
  const unused = PrivateKey.fromSeed('a key that nobody uses').toPublicKey().toString()
  const saved = savedProperty<readonly string[]>('no_account_refs', [])
  await vi.waitFor(async () => expect(await saved.read()).toEqual([unused]))
  await ChainStore.resetCache()
  await AccountRefsStore.loadDbData()
  await vi.waitFor(() => expect(AccountRefsStore.getState().account_refs.size).toBe(1))
  const asked = world.chain.calls.recorded('get_key_references').map(({ params }) => JSON.stringify(params))
  expect(asked.filter(keys => keys.includes(unused))).toHaveLength(1)
})

test('a login makes one account the user, for the wallet and for the next start too', async () => {
  await logIn('harbor-7', 'quiet-lantern-19')
  expect(state()).toMatchObject({ currentAccount: 'harbor-7', token: 'session of harbor-7' })
  expect(AccountStore.getMyAccounts()).toEqual(['harbor-7'])
  expect(keyring.currentAccount).toBe('harbor-7')
  expect([record('currentAccount'), stored.get('account_name')]).toEqual(['"harbor-7"', 'harbor-7'])
  await AccountStore.loadDbData()
  expect(linked()).toContain('harbor-7')

  vi.resetModules()
  const restarted = await import('./AccountStore')
  expect(restarted.AccountStore.getState()).toMatchObject({
    currentAccount: 'harbor-7',
    token: 'session of harbor-7',
  })
})

test('a session ends with its account, and only then', async () => {
  await logIn('harbor-7', 'quiet-lantern-19')
  AccountActions.setCurrentAccount('harbor-7')
  expect(state().token).toBe('session of harbor-7')
  AccountActions.linkAccount('marble-21')
  expect(state().token).toBeUndefined()
  expect(record('token')).toBe('null')
  expect(linked()).toEqual(['marble-21'])
})

test('a log-out leaves nothing of the user behind', async () => {
  await logIn('harbor-7', 'quiet-lantern-19')
  const account = await FetchChain('getAccount', 'harbor-7')
  const loginKeys = account ? publicKeysOf(account) : []
  expect(loginKeys.some(key => keyring.isOfLogin(key))).toBe(true)
  stored.set('_vantrix_wallet__markets', '{}')
  queryClient.setQueryData(['fund', 'harbor-7'], 'rich')
  const unanswered = requestUnlock('wallet')
  const [transaction, settle] = [new TransactionBuilder(), vi.fn()]
  TransactionConfirmActions.confirm({
    transaction,
    appendParams: undefined,
    expiresIn: undefined,
    settle,
    fail: vi.fn(),
  })
  AccountStore.loginOut()
  expect(await unanswered).toBe(false)
  expect(settle).toHaveBeenCalledWith('cancelled')
  expect(TransactionConfirmStore.getState().slot).toEqual({ phase: 'empty' })
  expect(state()).toMatchObject({ currentAccount: undefined, token: undefined, linkedAccounts: new Set() })
  expect([...stored]).toEqual([])
  expect(keyring.isOpen()).toBe(false)
  AccountActions.setCurrentAccount('harbor-7')
  expect(loginKeys.some(key => keyring.isOfLogin(key))).toBe(false)
  AccountActions.setCurrentAccount(undefined)
  expect(queryClient.getQueryCache().getAll()).toEqual([])
  expect((await iDB.load_data('linked_accounts')).map(({ name }) => name)).not.toContain('harbor-7')
})

test('of new accounts only the first becomes the current one', () => {
  AccountStore.onCreateAccount('fern-5')
  AccountStore.onCreateAccount('fern-6')
  expect(state()).toMatchObject({ currentAccount: 'fern-5', linkedAccounts: new Set(['fern-5', 'fern-6']) })
  AccountActions.unlinkAccount('fern-6')
  expect(state().currentAccount).toBe('fern-5')
  AccountActions.unlinkAccount('fern-5')
  expect(state().currentAccount).toBeUndefined()
})

test('a name that no account can have is refused and changes nothing', () => {
  expect(() => AccountActions.linkAccount('7-harbor')).toThrow('Invalid account name: 7-harbor')
  expect(() => AccountStore.onCreateAccount('ab')).toThrow('Invalid account name: ab')
  expect(linked()).toEqual([])
  AccountActions.linkAccount('ab')
  expect(state().currentAccount).toBe('ab')
})

test('without room in storage the user can log in, and no previous user comes back', async () => {
  AccountActions.linkAccount('harbor-7')
  vi.spyOn(localStorage, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  AccountActions.linkAccount('marble-21')
  expect(state().currentAccount).toBe('marble-21')
  expect([...stored]).toEqual([])
})
