import 'fake-indexeddb/auto'
import { ChainConfig } from '@chainlib/ChainConfig'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { key, PrivateKey } from '@chainlib/ecc'
import { afterAll, beforeAll, describe, expect, it, vi } from 'vitest'
import { storedWallet, writeStoredWallet } from '../../../sandbox/wallet/storedWallet'
import { AddressIndex } from './AddressIndex'
import { takeNextKeys } from './brainKeys'
import { iDB } from './database'
import { keyring } from './keyring'
import { onWalletOpened, openWallet } from './openWallet'
import { importKeys, PrivateKeyStore } from './PrivateKeyStore'
import { signingWallet } from './signingWallet'
import { setBackupDate, updateWallet, validatePassword, WalletDb } from './WalletDb'
import { createWallet, deleteWallet, restoreWallet, switchWallet, WalletManagerStore } from './WalletManagerStore'

/** Runs the worker's code in place, for there are no workers here. */
class LocalWorker {
  onmessage: ((event: { data: unknown }) => void) | undefined
  static listener: ((event: { data: unknown }) => void) | undefined
  postMessage(data: unknown): void {
    vi.stubGlobal('postMessage', (answer: unknown) => this.onmessage?.({ data: answer }))
    queueMicrotask(() => LocalWorker.listener?.({ data }))
  }
  terminate(): void {}
}

const brainKey = 'anchor bottle candle dragon ember forest garden harbor island jacket'
const password = 'the wallet password'
const text = (seed: string) => PrivateKey.fromSeed(seed).toPublicKey().toString()
const hex = (seed: string) => PrivateKey.fromSeed(seed).toHex()

let chains = 0
/** Each test has a chain, and so databases, of its own. */
const newChain = () => String(++chains).padStart(6, '0').padEnd(64, 'a')

beforeAll(async () => {
  ChainConfig.setPrefix('BTS')
  vi.stubGlobal('Worker', LocalWorker)
  vi.stubGlobal('addEventListener', (_: string, listener: typeof LocalWorker.listener) => {
    LocalWorker.listener = listener
  })
  await import('./addresses.worker')
})
afterAll(() => vi.unstubAllGlobals())

describe('a wallet that another version has stored', () => {
  it.each([1, 2] as const)('opens with all its keys from a database of version %i', async version => {
    const chainId = newChain()
    const keys = { first: ['alice'], second: ['alice', 'bob'] }
    await writeStoredWallet(storedWallet({ chainId, version, password, brainKey, keys }))
    await openWallet(chainId)

    expect([...PrivateKeyStore.getState().keys.keys()]).toEqual([text('first'), text('second')])
    expect(keyring.find(text('first'))).toBeUndefined()
    expect(validatePassword('another password')).toBe(false)
    expect(validatePassword(password)).toBe(true)
    for (const seed of Object.keys(keys)) expect(keyring.find(text(seed))?.toHex()).toBe(hex(seed))
    const [next] = await takeNextKeys(1)
    expect(next?.private_key.toHex()).toBe(key.get_brainPrivateKey(brainKey, 0).toHex())

    await setBackupDate()
    expect(WalletDb.getState().wallet?.backup_date).toBeInstanceOf(Date)
    expect((await iDB.load_data('linked_accounts')).map(({ name }) => name)).toEqual(['alice', 'bob'])
  })
})
