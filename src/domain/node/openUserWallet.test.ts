import { memoryStorage } from '@testing/memoryStorage'
import { unlockWalletWith } from '@testing/testLogin'
import 'fake-indexeddb/auto'
import { Apis } from '@chainlib-ws'
import { AccountStore } from '@domain/user/AccountStore'
import { keyring } from '@domain/wallet/keys/keyring'
import { WalletDb } from '@domain/wallet/WalletDb'
import { connect, joinWorld, leaveWorld } from '@testing/testWorld'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { chainId } from '../../../sandbox/chain/seed'
import { storedWallet, writeStoredWallet } from '../../../sandbox/wallet/storedWallet'
import { BlockchainActions } from './BlockchainStore'
import { keepWalletOpen, openLastWallet } from './openUserWallet'

const records = new Map<string, string>()
const startAfter = (chain: string) => records.set('_vantrix_wallet__lastChain', JSON.stringify(chain))
beforeEach(() => {
  vi.stubGlobal('localStorage', memoryStorage(records))
  for (const level of ['error', 'warn', 'info'] as const) vi.spyOn(console, level).mockReturnValue()
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

// First: once a page has opened a database, the browser allows them.
test('where the browser allows no databases, the user reads why there is no wallet', async () => {
  vi.stubGlobal('alert', vi.fn())
  vi.spyOn(indexedDB, 'open').mockImplementation(() => {
    throw new DOMException('Not in a private window', 'InvalidStateError')
  })
  startAfter('a'.repeat(64))
  await openLastWallet()
  await openLastWallet()
  expect(alert).toHaveBeenCalledOnce()
  expect(WalletDb.getState()).toEqual({ wallet: undefined, error: expect.stringContaining('浏览器不允许') })
})

test('the last wallet opens before a node answers, stays open then, and gives way to that of another chain', async () => {
  const wishes = {
    chainId,
    version: 2,
    password: 'wallet password',
    brainKey: 'words',
    keys: { 'a key': ['pebble-3'] },
  } as const
  await writeStoredWallet(storedWallet(wishes))
  startAfter(chainId)
  expect(Apis.chainId()).toBeUndefined()
  const stop = keepWalletOpen()
  await vi.waitFor(() => expect([...AccountStore.getState().linkedAccounts]).toEqual(['pebble-3']))
  expect(unlockWalletWith('wallet password')).toBe(true)

  const world = await joinWorld('wallet')
  BlockchainActions.updatePhase('ready')
  await openLastWallet()
  expect(keyring.isOpen('wallet')).toBe(true)

  BlockchainActions.updatePhase('connecting')
  world.chain.reportId('f'.repeat(64))
  await connect()
  BlockchainActions.updatePhase('ready')
  await vi.waitFor(() => expect(WalletDb.getState().wallet).toBeNull())
  expect(keyring.isOpen('wallet')).toBe(false)
  stop()
  await leaveWorld(world)
})

test('storage that has worked before asks for a restart, not for other settings', async () => {
  vi.stubGlobal('alert', vi.fn())
  vi.spyOn(indexedDB, 'open').mockImplementation(() => {
    throw new DOMException('Connection to Indexed Database server lost', 'UnknownError')
  })
  startAfter('c'.repeat(64))
  await openLastWallet()
  expect(alert).not.toHaveBeenCalled()
  expect(WalletDb.getState().error).toContain('没有响应')
})

test('a database that does not answer is given up after 5 s, and a later try opens it', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const silent = vi.spyOn(indexedDB, 'open').mockReturnValue(new IDBOpenDBRequest())
  startAfter('b'.repeat(64))
  const opening = openLastWallet()
  await vi.advanceTimersByTimeAsync(5000)
  await opening
  expect(WalletDb.getState()).toEqual({ wallet: undefined, error: expect.stringContaining('没有响应') })
  silent.mockRestore()
  vi.useRealTimers()
  await openLastWallet()
  expect(WalletDb.getState()).toEqual({ wallet: null, error: undefined })
})
