import { ChainConfig } from '@chainlib/ChainConfig'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { ChainAccount } from '@chainlib/chain/objects'
import { Aes, PrivateKey } from '@chainlib/ecc'
import { AccountActions } from '@domain/user/AccountActions'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { storedWallet } from '../../../../sandbox/wallet/storedWallet'
import { validatePassword, WalletDb } from '../WalletDb'
import { AddressIndex } from './AddressIndex'
import { generateKeyFromPassword } from './accountKeys'
import { decodeMemo } from './decodeMemo'
import { keyring } from './keyring'
import { PrivateKeyStore } from './PrivateKeyStore'
import { joinUnlock, requestUnlock, unlockWith, WalletUnlockActions, WalletUnlockStore } from './unlock'

const page = vi.hoisted(() => {
  const page = new EventTarget()
  vi.stubGlobal('document', page)
  return page
})

ChainConfig.setPrefix('BTS')
const brainKey = 'anchor bottle candle dragon ember forest garden harbor island jacket'
const { wallet, private_keys } = storedWallet({
  chainId: '4018d7',
  version: 2,
  password: 'wallet password',
  brainKey,
  keys: { 'saved key': ['carol'] },
})

/** As a registration with this password leaves it. */
function registered(name: string, secret: string): ChainAccount {
  const key = (role: 'owner' | 'active') => generateKeyFromPassword(name, role, secret).pubKey
  return {
    name,
    owner: { key_auths: [[key('owner'), 1]] },
    active: { key_auths: [[key('active'), 1]] },
    options: { memo_key: key('active') },
  } as unknown as ChainAccount
}

const alice = registered('alice', 'alice password')
/** Her active key was imported into the wallet. */
const carol = {
  ...registered('carol', 'carol password'),
  active: { key_auths: [[private_keys[0]?.pubkey, 1]] },
} as unknown as ChainAccount
const accounts = new Map([alice, carol].map(account => [account.name, account]))

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  vi.spyOn(ChainStore, 'getAccount').mockImplementation(name => accounts.get(String(name)) ?? null)
  AccountActions.setCurrentAccount('alice')
  WalletUnlockActions.lock()
  vi.spyOn(AddressIndex, 'addAll').mockResolvedValue()
  WalletDb.hold(wallet)
  PrivateKeyStore.hold(private_keys)
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const need = () => WalletUnlockStore.getState().need
/** What a request was answered, or that it still waits. */
const news = (request: Promise<boolean>) =>
  Promise.race([request, new Promise(resolve => setImmediate(resolve, 'waits'))])

describe('what the dialog takes', () => {
  it.each([
    ['her password', 'alice', 'alice password', 'account'],
    [
      'one of her keys',
      'alice',
      generateKeyFromPassword('alice', 'active', 'alice password').privKey.toWif(),
      'account',
    ],
    ['a wrong password', 'alice', 'Alice password', undefined],
    ['the password of a wallet without her keys', 'alice', 'wallet password', undefined],
    ['the password of the wallet with her key', 'carol', 'wallet password', 'account'],
    ['without an account, the password of the wallet', undefined, 'wallet password', 'wallet'],
    ['for an account that does not exist, that password', 'nobody', 'wallet password', undefined],
  ] as const)('%s', (_, name, secret, opened) => {
    AccountActions.setCurrentAccount(name)
    void requestUnlock()
    expect(unlockWith(secret)).toBe(opened)
    expect(keyring.isOpen()).toBe(opened !== undefined)
  })

  it('for the wallet is its password alone', () => {
    void requestUnlock('wallet')
    expect(unlockWith('alice password')).toBeUndefined()
    expect(unlockWith('wallet password')).toBe('wallet')
    expect(keyring.isOpen('account')).toBe(false)
  })
})

describe('the check of the login screen', () => {
  it('forgets the keys of an earlier login, right or wrong', () => {
    expect(validatePassword('alice password', 'alice')).toBe(true)
    expect(validatePassword('wrong', 'alice')).toBe(false)
    expect(keyring.isOpen()).toBe(false)
    expect(validatePassword('alice password', 'nobody')).toBe(false)
  })

  it('leaves the wallet open, and both kinds of keys can be found', () => {
    validatePassword('wallet password')
    validatePassword('alice password', 'alice')
    expect(keyring.find(private_keys[0]?.pubkey ?? '')?.toHex()).toBe(PrivateKey.fromSeed('saved key').toHex())
    expect(keyring.find(alice.options.memo_key)).toBeDefined()
    expect(PrivateKeyStore.getState().keys.size).toBe(1)
    expect(PrivateKeyStore.hasKey(alice.options.memo_key)).toBe(true)
    keyring.lock()
    expect(PrivateKeyStore.hasKey(alice.options.memo_key)).toBe(true)
  })
})

describe('requests', () => {
  it('are answered when the login is complete, those too whose need is met meanwhile', async () => {
    const first = requestUnlock()
    unlockWith('alice password')
    const second = requestUnlock()
    const background = joinUnlock('wallet')
    expect(await news(second)).toBe('waits')
    WalletUnlockActions.change()
    expect(await Promise.all([first, second, background])).toEqual([true, true, false])
    expect(WalletUnlockStore.getState()).toEqual({ need: undefined, locked: false })
    expect(await requestUnlock()).toBe(true)
    expect(need()).toBeUndefined()
  })

  it('of the user replace each other, and nobody else', async () => {
    const background = joinUnlock()
    const first = requestUnlock()
    const second = requestUnlock('wallet')
    expect(await first).toBe(false)
    expect(need()).toBe('wallet')
    expect(await news(background)).toBe('waits')
    unlockWith('wallet password')
    WalletUnlockActions.change()
    expect(await Promise.all([second, background])).toEqual([true, false])
  })

  it('end with a dismissed dialog, which forgets only what it has opened', async () => {
    validatePassword('wallet password')
    const request = requestUnlock()
    await news(request)
    unlockWith('alice password')
    WalletUnlockActions.cancel()
    expect(await request).toBe(false)
    expect(keyring.isOpen('wallet')).toBe(true)
    expect(keyring.isOpen('account')).toBe(false)
  })

  it('end with a log-out', async () => {
    const request = requestUnlock()
    WalletUnlockActions.lock()
    expect(await request).toBe(false)
    expect(need()).toBeUndefined()
  })
})

describe('open keys', () => {
  const minutes = (count: number) => vi.advanceTimersByTime(count * 60_000)

  it('are gone ten minutes after the last request of the user', async () => {
    validatePassword('alice password', 'alice')
    minutes(9)
    await requestUnlock()
    minutes(9)
    await joinUnlock()
    expect(keyring.isOpen()).toBe(true)
    minutes(1)
    expect(keyring.isOpen()).toBe(false)
    expect(WalletUnlockStore.getState()).toEqual({ need: undefined, locked: true })
  })

  it('are gone when the phone wakes up, before anybody gets one', () => {
    validatePassword('alice password', 'alice')
    vi.setSystemTime(Date.now() + 600_000)
    expect(keyring.find(alice.options.memo_key)).toBeUndefined()
    validatePassword('alice password', 'alice')
    vi.setSystemTime(Date.now() + 600_000)
    page.dispatchEvent(new Event('visibilitychange'))
    expect(WalletUnlockStore.getState().locked).toBe(true)
  })

  it('stay when they are opened anew at the moment of waking up', async () => {
    validatePassword('alice password', 'alice')
    vi.setSystemTime(Date.now() + 600_000)
    expect(keyring.isOpen()).toBe(false)
    validatePassword('alice password', 'alice')
    await news(Promise.resolve(true))
    expect(keyring.isOpen()).toBe(true)
  })

  it('are asked for again when the dialog had opened them, but not after a log-out', async () => {
    void requestUnlock()
    unlockWith('alice password')
    WalletUnlockActions.change()
    minutes(10)
    expect(need()).toBe('account')
    unlockWith('alice password')
    WalletUnlockActions.change()
    WalletUnlockActions.lock()
    minutes(10)
    expect(need()).toBeUndefined()
  })

  it('do not come back when a dialog is dismissed after their time', () => {
    validatePassword('wallet password')
    void requestUnlock()
    unlockWith('alice password')
    minutes(10)
    WalletUnlockActions.cancel()
    expect(keyring.isOpen()).toBe(false)
  })
})

describe('a memo', () => {
  const saved = PrivateKey.fromSeed('saved key')
  const stranger = PrivateKey.fromSeed('stranger')
  const text = (key: PrivateKey) => key.toPublicKey().toString()
  const memo = (from: PrivateKey, to: string, message = '谢谢') => ({
    from: text(from),
    to,
    nonce: '7',
    message: Buffer.from(Aes.encrypt_with_checksum(from, to, '7', new TextEncoder().encode(message))).toString('hex'),
  })

  it('tells what opens it, and is read with the key of either side', () => {
    const received = memo(stranger, alice.options.memo_key)
    expect(decodeMemo(received)).toEqual({ locked: 'account' })
    validatePassword('alice password', 'alice')
    expect(decodeMemo(received)).toEqual({ text: '谢谢' })
    const sent = memo(saved, text(stranger))
    expect(decodeMemo(sent)).toEqual({ locked: 'wallet' })
    validatePassword('wallet password')
    expect(decodeMemo(sent)).toEqual({ text: '谢谢' })
  })

  it('may be of others, or damaged', () => {
    validatePassword('wallet password')
    expect(decodeMemo(memo(stranger, text(PrivateKey.fromSeed('other'))))).toBe('foreign')
    expect(decodeMemo({ ...memo(saved, text(stranger)), message: '00'.repeat(16) })).toBe('unreadable')
  })
})
