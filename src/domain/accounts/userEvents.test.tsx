import { memoryStorage } from '@testing/memoryStorage'
import 'fake-indexeddb/auto'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import { TransactionBuilder } from '@chainlib/chain/transaction/TransactionBuilder'
import { STORAGE_KEY } from '@core/storage'
import { TradeRecord } from '@domain/market/recent/TradeRecord'
import { TransactionConfirmStore } from '@domain/transactions/TransactionConfirmStore'
import { AccountActions } from '@domain/user/AccountActions'
import { AccountStore } from '@domain/user/AccountStore'
import { keyring } from '@domain/wallet/keys/keyring'
import { restoreWallet, switchWallet } from '@domain/wallet/manageWallets'
import { loadWalletData, openWallet } from '@domain/wallet/openWallet'
import { drawText } from '@testing/drawText'
import { createWithPassword } from '@testing/newAccount'
import { openKeysOf } from '@testing/testLogin'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { placeOrder } from '../../../sandbox/chain/market/placeOrder'
import { chainId } from '../../../sandbox/chain/seed'
import { storedWallet } from '../../../sandbox/wallet/storedWallet'
import type { World } from '../../../sandbox/world'
import { followWallets } from './myAccounts'
import { OwnAccountStore } from './OwnAccountStore'
import { loginOut, walletChanged } from './userEvents'

const page = vi.hoisted(() => {
  const page = new EventTarget()
  vi.stubGlobal('addEventListener', page.addEventListener.bind(page))
  return page
})
const stored = new Map<string, string>()
vi.stubGlobal('localStorage', memoryStorage(stored))

let world: World
beforeAll(async () => {
  world = await joinWorld('user events')
  followWallets()
  await openWallet(chainId)
  await loadWalletData()
})
afterAll(() => leaveWorld(world))
beforeEach(() => loginOut())

const user = () => AccountStore.getState().currentAccount

/** Restores a wallet with the key of this seed, as the screen does. */
async function restore(name: string, seed: string): Promise<void> {
  const wishes = { chainId, version: 2, password: 'wallet password', brainKey: 'words', keys: { [seed]: [] } } as const
  const { wallet, private_keys } = storedWallet(wishes)
  await restoreWallet(name, { wallet: [{ ...wallet }], private_keys })
  await walletChanged()
}

test('an account that came from a wallet leaves with it, one with a login stays', async () => {
  await restore('one', 'harbor-7activequiet-lantern-19')
  expect(user()).toBe('harbor-7')
  await restore('two', 'pebble-3activenarrow-bridge-27')
  expect(user()).toBe('pebble-3')
  vi.resetModules()
  const restarted = await import('@domain/user/AccountStore')
  expect(restarted.AccountStore.getState().currentAccount).toBe('pebble-3')

  await switchWallet('one')
  await walletChanged()
  expect(user()).toBe('harbor-7')
  AccountActions.linkAccount('marble-21')
  await switchWallet('two')
  await walletChanged()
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
  const transaction = new TransactionBuilder()
  TransactionConfirmStore.confirm({ transaction, addSigners: vi.fn(), settle, fail: vi.fn() })

  stored.clear()
  if (next) stored.set(`${STORAGE_KEY}currentAccount`, JSON.stringify(next))
  page.dispatchEvent(Object.assign(new Event('storage'), { key: next ? `${STORAGE_KEY}user` : null }))
  expect(AccountStore.getState()).toMatchObject({ currentAccount: next, token: undefined })
  expect(keyring.isOpen()).toBe(false)
  expect(settle).toHaveBeenCalledWith('cancelled')
})

test('the placed orders are those of the user, not of former users of the phone', async () => {
  for (const name of ['harbor-7', 'marble-21']) AccountActions.linkAccount(name)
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

test('the user says which account is theirs if the keys open several: anyone can let a known key sign for theirs', async () => {
  const harbor = await FetchChain('getAccount', 'harbor-7')
  createWithPassword(world.chain, 'a-harbor-7', 'thief of accounts', ({ active }) => ({
    active: { ...active, key_auths: [...active.key_auths, ...(harbor?.active.key_auths ?? [])].sort() },
  }))
  const choices = () => OwnAccountStore.getState().choices
  await restore('three', 'harbor-7activequiet-lantern-19')
  expect([user(), choices()]).toEqual([undefined, ['a-harbor-7', 'harbor-7']])

  // Closed, and asked again.
  OwnAccountStore.ask([])
  await switchWallet('three')
  await walletChanged()
  expect([user(), choices()]).toEqual([undefined, ['a-harbor-7', 'harbor-7']])
  AccountActions.setCurrentAccount('harbor-7')
  expect(choices()).toEqual([])
  await walletChanged()
  expect([user(), choices()]).toEqual(['harbor-7', []])

  // After a log-out too.
  loginOut()
  await walletChanged()
  expect([user(), choices()]).toEqual([undefined, ['a-harbor-7', 'harbor-7']])
})
