import 'fake-indexeddb/auto'
import { ChainConfig } from '@chainlib/ChainConfig'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { key, PrivateKey } from '@chainlib/ecc'
import { AccountActions } from '@domain/user/AccountActions'
import { unlockWalletWith } from '@testing/testLogin'
import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest'
import { storedWallet, writeStoredWallet } from '../../../sandbox/wallet/storedWallet'
import { AddressIndex } from './keys/AddressIndex'
import { takeNextKeys } from './keys/brainKeys'
import { keyring } from './keys/keyring'
import { importKeys, PrivateKeyStore } from './keys/PrivateKeyStore'
import { signingWallet } from './keys/signingWallet'
import { requestUnlock } from './keys/unlock'
import { createWallet, deleteWallet, restoreWallet, switchWallet } from './manageWallets'
import { onWalletOpened, openWallet } from './openWallet'
import { iDB } from './storage/database'
import { writeProperties } from './storage/rootDatabase'
import { setBackupDate, WalletDb } from './WalletDb'
import { WalletManagerStore } from './WalletManagerStore'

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
  await import('./keys/addresses.worker')
})
afterAll(() => vi.unstubAllGlobals())

/** Public keys that accounts of the chain use. */
const used = new Set<string>()
beforeEach(() => {
  used.clear()
  vi.spyOn(ChainStore, 'getAccountRefsOfKey').mockImplementation(pubkey => new Set(used.has(pubkey) ? ['1.2.9'] : []))
})

/** Opens a stored wallet with its password. */
async function openStored(keys: Readonly<Record<string, readonly string[]>> = {}, version: 1 | 2 = 2): Promise<string> {
  const chainId = newChain()
  await writeStoredWallet(storedWallet({ chainId, version, password, brainKey, keys }))
  await openWallet(chainId)
  expect(unlockWalletWith(password)).toBe(true)
  return chainId
}

/** As after a restart: through another chain and back. */
async function openAgain(chainId: string): Promise<void> {
  await openWallet(newChain())
  await openWallet(chainId)
}

const storedKeys = () => [...PrivateKeyStore.getState().keys.keys()]
const databases = async () => (await indexedDB.databases()).map(({ name }) => name)

describe('a wallet that another version has stored', () => {
  it.each([1, 2] as const)('opens with all its keys from a database of version %i', async version => {
    const keys = { first: ['alice'], second: ['alice', 'bob'] }
    const chainId = await openStored(keys, version)
    expect(storedKeys()).toEqual([text('first'), text('second')])
    for (const seed of Object.keys(keys)) expect(keyring.find(text(seed))?.toHex()).toBe(hex(seed))
    const [next] = await takeNextKeys(1)
    expect(next?.private_key.toHex()).toBe(key.get_brainPrivateKey(brainKey, 0).toHex())

    await setBackupDate({ chainId, wallet: 'default' })
    await openAgain(chainId)
    expect(keyring.isOpen()).toBe(false)
    expect(WalletDb.getState().wallet).toMatchObject({ backup_date: expect.any(Date), brainkey_sequence: 1 })
    expect((await iDB.load_data('linked_accounts')).map(({ name }) => name)).toEqual(['alice', 'bob'])
  })

  it('asks for an update of the app if a later version, perhaps in another page, has opened its database', async () => {
    const chainId = await openStored()
    const { version, ...stored } = storedWallet({ chainId, version: 2, password, brainKey, keys: {} })
    await new Promise(resolve => {
      const opening = indexedDB.open(stored.database, version + 1)
      opening.onsuccess = () => resolve(opening.result.close())
    })
    await vi.waitFor(() => expect(WalletDb.getState().error).toContain('请先更新应用'))
    await expect(requestUnlock('wallet')).rejects.toThrow('请先更新应用')
    await openWallet(newChain())
    await expect(openWallet(chainId)).rejects.toThrow('请先更新应用')
    expect(WalletDb.getState().error).toContain('请先更新应用')
  })

  it('opens with no other password, and stays open until then', async () => {
    await openStored({ first: [] })
    expect(unlockWalletWith('another password')).toBe(false)
    expect(keyring.find(text('first'))).toBeDefined()
    keyring.lock()
    expect(unlockWalletWith('another password')).toBe(false)
    expect(keyring.find(text('first'))).toBeUndefined()
  })

  it('gives the keys of a brain key that was stored with one byte for each character', async () => {
    const chainId = newChain()
    const french = 'été forêt château rivière clé hiver'
    await writeStoredWallet(storedWallet({ chainId, version: 2, password, brainKey: french, keys: {} }))
    await openWallet(chainId)
    unlockWalletWith(password)
    const [first] = await takeNextKeys(1)
    expect(first?.private_key.toHex()).toBe(key.get_brainPrivateKey(french, 0).toHex())
  })

  it('keeps its other keys where one record is damaged', async () => {
    const chainId = newChain()
    const stored = storedWallet({ chainId, version: 2, password, brainKey, keys: { first: [], second: [] } })
    const damaged = stored.private_keys.map((record, i) => (i === 0 ? { ...record, encrypted_key: 7 } : record))
    const log = vi.spyOn(console, 'error').mockImplementation(() => {})
    await writeStoredWallet(Object.assign(stored, { private_keys: damaged }))
    await openWallet(chainId)
    expect(storedKeys()).toEqual([text('second')])
    expect(log).toHaveBeenCalledOnce()
    log.mockRestore()
  })
})

describe('an import', () => {
  const entry = (seed: string) => ({ private_plainhex: hex(seed), import_account_names: ['alice'] })

  it('stores what the wallet does not hold yet', async () => {
    const chainId = await openStored({ first: [] })
    expect(await importKeys(['first', 'second', 'second', 'third'].map(entry))).toEqual({ added: 2, known: 2 })
    await openAgain(chainId)
    expect(storedKeys()).toEqual(['first', 'second', 'third'].map(text))
    unlockWalletWith(password)
    expect(keyring.find(text('third'))?.toHex()).toBe(hex('third'))
  })

  it.each([
    ['a text that is no key', { private_plainhex: 'f'.repeat(64) }],
    ['a public key of another chain', { ...entry('third'), public_key_string: 'TEST5nfWKdyCDXsib' }],
  ])('leaves nothing behind when it meets %s', async (_, wrong) => {
    const chainId = await openStored()
    const failure = await importKeys([entry('second'), wrong]).catch((error: Error) => error)
    expect(failure).toBeInstanceOf(Error)
    expect(String(failure)).not.toContain('ffff')
    expect(storedKeys()).toEqual([])
    await openAgain(chainId)
    expect(storedKeys()).toEqual([])
  })

  it('fails while the wallet is locked', async () => {
    await openStored()
    keyring.lock()
    await expect(importKeys([entry('second')])).rejects.toThrow('钱包已锁定')
  })

  it('takes the key of the account that is logged in', async () => {
    await openStored()
    AccountActions.setCurrentAccount('alice')
    keyring.open({ login: { account: 'alice', keys: new Map([[text('own'), PrivateKey.fromSeed('own')]]) } })
    expect(PrivateKeyStore.hasKey(text('own'))).toBe(true)
    expect(await importKeys([entry('own')])).toEqual({ added: 1, known: 0 })
  })

  it('makes the keys known by their older addresses, on this chain alone', async () => {
    const chainId = await openStored()
    await importKeys([entry('second')])
    const addresses = key.addresses(text('second'), 'BTS')
    expect(signingWallet.getPubkeys_having_PrivateKey([], addresses)).toEqual([text('second')])
    await openAgain(chainId)
    await vi.waitFor(() => expect([...AddressIndex.getState().addresses.keys()]).toEqual(addresses))
    await openStored({ first: [] })
    await vi.waitFor(() => expect([...AddressIndex.getState().addresses.values()]).toContain(text('first')))
    expect([...AddressIndex.getState().addresses.values()]).not.toContain(text('second'))
  })
})

describe('keys for new accounts', () => {
  const sequences = (keys: readonly { sequence: number }[]) => keys.map(({ sequence }) => sequence)

  it('are stored before they are returned, each only once', async () => {
    const chainId = await openStored()
    const both = (await Promise.all([takeNextKeys(2), takeNextKeys(2)])).flat()
    expect(sequences(both).sort()).toEqual([0, 1, 2, 3])
    await openAgain(chainId)
    expect(storedKeys().sort()).toEqual(both.map(taken => taken.private_key.toPublicKey().toString()).sort())
    unlockWalletWith(password)
    expect(sequences(await takeNextKeys(1))).toEqual([4])
  })

  it('pass over those that accounts use already, which are stored too', async () => {
    await openStored()
    const sequence = (i: number) => key.get_brainPrivateKey(brainKey, i).toPublicKey().toString()
    for (const i of [0, 1, 2, 3]) used.add(sequence(i))
    expect(sequences(await takeNextKeys(2))).toEqual([4, 5])
    expect(storedKeys()).toEqual([0, 1, 2, 3, 4, 5].map(sequence))
    // An account that another phone has made with the same brain key.
    used.add(sequence(6))
    ChainStore.notifySubscribers()
    await vi.waitFor(() => expect(storedKeys()).toContain(sequence(6)))
  })

  it('are refused if the node calls every key used, and nothing is stored', async () => {
    await openStored()
    const all = vi.spyOn(used, 'has').mockReturnValue(true)
    await expect(takeNextKeys(2)).rejects.toThrow('100')
    expect(storedKeys()).toEqual([])
    expect(WalletDb.getState().wallet?.brainkey_sequence).toBe(0)
    all.mockRestore()
  })

  it('stay with the wallet when a change of its record overlaps', async () => {
    const wallet = { chainId: await openStored(), wallet: 'default' }
    await Promise.all([takeNextKeys(2), setBackupDate(wallet)])
    expect(WalletDb.getState().wallet).toMatchObject({ brainkey_sequence: 2, backup_date: expect.any(Date) })
  })
})

describe('making wallets', () => {
  it('leaves the new one open and current, with its linked accounts', async () => {
    const chainId = newChain()
    await openWallet(chainId)
    await iDB.change_store('linked_accounts', () => [{ name: 'alice', chainId }])
    const loaded = vi.fn(async () => {})
    onWalletOpened(loaded)
    await createWallet('', password)
    expect(loaded).toHaveBeenCalledOnce()
    expect(keyring.isOpen('wallet')).toBe(true)
    expect(WalletManagerStore.getState()).toEqual({ wallet_names: ['default'], current_wallet: 'default' })
    expect(await iDB.load_data('linked_accounts')).toHaveLength(1)
    const [first] = await takeNextKeys(1)

    await openAgain(chainId)
    expect(unlockWalletWith(password)).toBe(true)
    expect(keyring.find(first?.private_key.toPublicKey() ?? '')?.toHex()).toBe(first?.private_key.toHex())
  })

  it('keeps a brain key of any script', async () => {
    await openWallet(newChain())
    const words = '春眠不觉晓 处处闻啼鸟 夜来风雨声 花落知多少 '.repeat(3)
    await createWallet('poem', password, words)
    const [first] = await takeNextKeys(1)
    expect(first?.private_key.toHex()).toBe(key.get_brainPrivateKey(words, 0).toHex())
    expect(WalletDb.getState().wallet?.brainkey_backup_date).toBeInstanceOf(Date)
  })

  it.each([
    ['a name with a capital', () => createWallet('Mine', password, brainKey), '钱包名称无效'],
    ['no password', () => createWallet('mine', '', brainKey), '请输入钱包密码'],
    ['a short brain key', () => createWallet('mine', password, 'anchor bottle'), '至少需要 50 个字符'],
    ['a brain key of spaces', () => createWallet('mine', password, ' '.repeat(60)), '脑密钥不能为空'],
    ['the name of another wallet', () => createWallet('default', password, brainKey), '已有同名钱包'],
  ])('fails with %s and changes nothing', async (_, make, message) => {
    await openStored({ first: [] })
    await expect(make()).rejects.toThrow(message)
    expect(WalletManagerStore.getState()).toEqual({ wallet_names: ['default'], current_wallet: 'default' })
    expect(keyring.find(text('first'))).toBeDefined()
  })

  it('leaves no name and no record behind when the storage is full', async () => {
    await openStored()
    const { put } = IDBObjectStore.prototype
    const full = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(function (this: IDBObjectStore, record) {
      if (this.name === 'properties' && record.name === 'wallet_names') throw new DOMException('', 'QuotaExceededError')
      return put.call(this, record)
    })
    await expect(createWallet('second', password, brainKey)).rejects.toThrow('设备存储空间不足')
    full.mockRestore()
    expect(WalletManagerStore.getState()).toEqual({ wallet_names: ['default'], current_wallet: 'default' })
    expect(keyring.isOpen('wallet')).toBe(true)
    await createWallet('second', password, brainKey)
    expect(WalletManagerStore.getState().current_wallet).toBe('second')
  })
})

describe('switching, restoring and deleting', () => {
  const wallet = [{ public_name: 'default', password_pubkey: '', encryption_key: '' }]
  it('keeps the wallets that another page has added', async () => {
    const chainId = await openStored()
    await writeProperties(chainId, { wallet_names: ['default', 'theirs'], current_wallet: 'theirs' })
    await createWallet('ours', password, brainKey)
    expect(WalletManagerStore.getState().wallet_names).toEqual(['default', 'theirs', 'ours'])
    await switchWallet('default')
    await deleteWallet('ours')
    expect(WalletManagerStore.getState()).toEqual({ wallet_names: ['default', 'theirs'], current_wallet: 'default' })
  })

  it('moves between wallets, one after another, and ends locked', async () => {
    await openStored({ first: [] })
    await createWallet('second', password, brainKey)
    await Promise.all([switchWallet('default'), switchWallet('second'), switchWallet('default')])
    expect(WalletManagerStore.getState()).toEqual({ wallet_names: ['default', 'second'], current_wallet: 'default' })
    expect(storedKeys()).toEqual([text('first')])
    expect(keyring.isOpen()).toBe(false)
  })

  it('brings a backup back under a new name, by way of JSON', async () => {
    const chainId = await openStored({ first: ['alice'] })
    const content = JSON.parse(JSON.stringify(await iDB.backup()))
    await restoreWallet('Copy', content)
    expect(WalletManagerStore.getState().current_wallet).toBe('copy')
    expect(unlockWalletWith(password)).toBe(true)
    expect(keyring.find(text('first'))?.toHex()).toBe(hex('first'))
    expect(WalletDb.getState().wallet?.created).toBeInstanceOf(Date)
    await takeNextKeys(1)

    await openAgain(chainId)
    expect(storedKeys()).toHaveLength(2)
  })

  it('restores over the open database when that holds no wallet', async () => {
    await openStored({ first: ['alice'] })
    const content = await iDB.backup()
    const chainId = newChain()
    await openWallet(chainId)
    await iDB.change_store('linked_accounts', () => [{ name: 'alice', chainId }])
    await restoreWallet('default', content)
    expect(storedKeys()).toEqual([text('first')])
    expect(await iDB.load_data('linked_accounts')).toEqual([{ name: 'alice', chainId }])
  })

  it.each([
    ['no name', '', { wallet }, '钱包名称无效'],
    ['a name in the list', 'default', { wallet }, '已有同名钱包'],
    ['no wallet record', 'copy', { private_keys: [] }, '备份文件无效'],
    ['a damaged key', 'copy', { wallet, private_keys: [{ pubkey: 'BTS5' }] }, '备份中的密钥已损坏'],
    [
      'one key twice',
      'copy',
      { wallet, private_keys: [1, 2].map(id => ({ id, pubkey: 'BTS5', encrypted_key: '' })) },
      '已损坏',
    ],
    ['a wallet without a name', 'copy', { wallet: [{ ...wallet[0], public_name: null }] }, '已损坏'],
    ['a wallet that no password opens', 'copy', { wallet: [{ ...wallet[0], encryption_key: 5 }] }, '已损坏'],
  ])('refuses a backup with %s before it writes', async (_, name, content, message) => {
    await openStored()
    const before = await databases()
    await expect(restoreWallet(name, content)).rejects.toThrow(message)
    expect(await databases()).toEqual(before)
  })

  it('deletes the open wallet from storage and opens the first that is left', async () => {
    const chainId = await openStored({ first: [] })
    await createWallet('second', password, brainKey)
    await deleteWallet('second')
    // Else the next keys would be encrypted with its cipher.
    expect(keyring.isOpen('wallet')).toBe(false)
    expect(await databases()).not.toContain(`vantrix_v2_${chainId.slice(0, 6)}_second`)
    expect(storedKeys()).toEqual([text('first')])
    unlockWalletWith(password)
    await deleteWallet('default')
    expect(keyring.isOpen('wallet')).toBe(false)
    expect(WalletManagerStore.getState()).toEqual({ wallet_names: [], current_wallet: undefined })
    expect(WalletDb.getState().wallet).toBeNull()
    await expect(deleteWallet('default')).rejects.toThrow('没有这个钱包')
  })

  it('deletes a closed wallet, and the open one opens again at the next start', async () => {
    const chainId = await openStored()
    for (const name of ['second', 'third']) await createWallet(name, password, brainKey)
    await deleteWallet('second')
    await openAgain(chainId)
    expect(WalletManagerStore.getState()).toEqual({ wallet_names: ['default', 'third'], current_wallet: 'third' })
  })

  it('dates the wallet whose backup was saved, though another is open by then', async () => {
    const chainId = await openStored()
    await createWallet('second', password, brainKey)
    await setBackupDate({ chainId, wallet: 'default' })
    expect(WalletDb.getState().wallet?.backup_date).toBeNull()
    await switchWallet('default')
    expect(WalletDb.getState().wallet?.backup_date).toBeInstanceOf(Date)
    await setBackupDate({ chainId, wallet: 'deleted' })
    expect((await databases()).join()).not.toContain('deleted')
  })

  it('keeps every key when a deletion fails', async () => {
    const chainId = await openStored({ first: [] })
    const { put } = IDBObjectStore.prototype
    const full = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(function (this: IDBObjectStore, record) {
      if (this.name === 'properties') throw new Error('no space left')
      return put.call(this, record)
    })
    await expect(deleteWallet('default')).rejects.toThrow('no space left')
    full.mockRestore()
    const stuck = vi.spyOn(indexedDB, 'deleteDatabase').mockImplementation(() => {
      throw new Error('no deletion')
    })
    await expect(deleteWallet('default')).rejects.toThrow('no deletion')
    stuck.mockRestore()
    await openAgain(chainId)
    expect(WalletManagerStore.getState()).toEqual({ wallet_names: ['default'], current_wallet: 'default' })
    expect(storedKeys()).toEqual([text('first')])
  })

  it('finds a wallet again whose restore was cut off before it was listed', async () => {
    const chainId = await openStored()
    const stored = storedWallet({ chainId, version: 2, password, brainKey, keys: { first: [] }, name: 'half' })
    await writeStoredWallet({ ...stored, root: 'another', properties: [] })
    await openAgain(chainId)
    expect(WalletManagerStore.getState()).toEqual({ wallet_names: ['default', 'half'], current_wallet: 'default' })
    await switchWallet('half')
    expect(storedKeys()).toEqual([text('first')])
  })

  it('opens again when the phone has ended the database of a page out of sight', async () => {
    const listen = vi.spyOn(IDBDatabase.prototype, 'addEventListener')
    const wallet = { chainId: await openStored({ first: [] }), wallet: 'default' }
    const ended = listen.mock.calls.filter(([type]) => type === 'close').map(([, listener]) => listener)
    const connection = listen.mock.contexts.at(-1)
    listen.mockRestore()
    if (connection instanceof IDBDatabase) connection.close()
    await expect(setBackupDate(wallet)).rejects.toThrow('没有响应')
    for (const listener of ended) if (typeof listener === 'function') listener(new Event('close'))
    await vi.waitFor(() => expect(setBackupDate(wallet)).resolves.toBeUndefined())
    expect(unlockWalletWith(password)).toBe(true)
    expect(keyring.find(text('first'))).toBeDefined()
  })

  it('closes and locks when another page deletes the wallet', async () => {
    const chainId = await openStored({ first: [] })
    await new Promise(resolve => {
      indexedDB.deleteDatabase(`vantrix_v2_${chainId.slice(0, 6)}_default`).onsuccess = resolve
    })
    expect(keyring.isOpen()).toBe(false)
    expect(storedKeys()).toEqual([])
  })
})
