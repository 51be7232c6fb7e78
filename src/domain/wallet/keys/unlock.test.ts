import { ChainConfig } from '@chainlib/ChainConfig'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { chainClock } from '@chainlib/chain/chainClock'
import type { ChainAccount } from '@chainlib/chain/objects'
import { Aes, PrivateKey } from '@chainlib/ecc'
import { AccountActions } from '@domain/user/AccountActions'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { storedWallet } from '../../../../sandbox/wallet/storedWallet'
import { WalletDb } from '../WalletDb'
import { AddressIndex } from './AddressIndex'
import { generateKeyFromPassword, matchKeys, signersOf } from './accountKeys'
import { decodeMemo } from './decodeMemo'
import { keyring, type UnlockNeed } from './keyring'
import { PrivateKeyStore } from './PrivateKeyStore'
import {
  joinUnlock,
  openersOf,
  requestUnlock,
  takesEachSigner,
  validatePassword,
  WalletUnlockActions,
  WalletUnlockStore,
} from './unlock'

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
  WalletDb.set(wallet)
  PrivateKeyStore.set(private_keys)
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const need = () => WalletUnlockStore.getState().need
/** What a request was answered, or that it still waits. */
const news = (request: Promise<boolean>) =>
  Promise.race([request, new Promise(resolve => setImmediate(resolve, 'waits'))])

const ofAlice = signersOf(alice)
const ofCarol = signersOf(carol)
const stored = private_keys.map(({ pubkey }) => pubkey)

/** Opens keys as the dialog or the login screen does. */
function openWith(password: string, need: UnlockNeed = ofAlice): void {
  const keys = validatePassword(password, need)
  if (keys) WalletUnlockActions.change(keys)
}

describe('what the dialog asks for and takes', () => {
  const aliceKey = generateKeyFromPassword('alice', 'active', 'alice password').privKey.toWif()
  const account = { account: 'alice' }
  const wallet = { wallet: 'default' }
  it.each([
    ["alice's password", 'alice', ofAlice, account, 'alice password', 'login'],
    ['one of her keys, as copied from a note', 'alice', ofAlice, account, `${aliceKey} `, 'login'],
    ['no wrong password', 'alice', ofAlice, account, 'Alice password', undefined],
    ['no password of a wallet without her keys', 'alice', ofAlice, account, 'wallet password', undefined],
    [
      'the password of the wallet with her key',
      'carol',
      ofCarol,
      { account: 'carol', ...wallet },
      'wallet password',
      'wallet',
    ],
    [
      "the wallet's password for another account whose key it holds",
      'alice',
      ofCarol,
      wallet,
      'wallet password',
      'wallet',
    ],
    ["not alice's password for that account", 'alice', ofCarol, wallet, 'alice password', undefined],
    ['without an account the password of the wallet', undefined, stored, wallet, 'wallet password', 'wallet'],
    ['for the wallet itself its password alone', 'alice', 'wallet', wallet, 'alice password', undefined],
    // The cipher alone takes one wrong password in 256.
    ['no wrong one that its cipher takes', 'alice', 'wallet', wallet, 'wallet password 196', undefined],
  ] as const)('%s', (_, user, need, openers, password, opened) => {
    AccountActions.setCurrentAccount(user)
    expect(openersOf(need)).toEqual({ account: undefined, wallet: undefined, ...openers })
    expect(Object.keys(validatePassword(password, need) ?? {})).toEqual(opened ? [opened] : [])
    expect(keyring.isOpen()).toBe(false)
  })

  it.each([aliceKey, `${aliceKey} `])('is also a password that reads as a private key', password => {
    expect(matchKeys(registered('dora', password), password).size).toBe(2)
  })

  it.each([
    ['each private key for a payment', 'alice', ofAlice, true],
    ['not each for a memo', 'alice', [alice.options.memo_key], false],
    ['none for another account', 'alice', ofCarol, false],
    ['none for the wallet', 'alice', 'wallet', false],
  ] as const)('is %s', (_, user, need, takesAll) => {
    AccountActions.setCurrentAccount(user)
    expect(takesEachSigner(need)).toBe(takesAll)
  })

  it('is no key that this phone does not have', async () => {
    await expect(requestUnlock(['BTS5 of a stranger'])).rejects.toThrow('没有可用的私钥')
    expect(await joinUnlock(['BTS5 of a stranger'])).toBe(false)
    expect(need()).toBeUndefined()
  })
})

describe('requests', () => {
  it('are answered when the login is complete, also those whose need is met before', async () => {
    const first = requestUnlock(ofAlice)
    keyring.open(validatePassword('alice password', ofAlice) ?? {})
    const second = requestUnlock(ofAlice)
    const background = joinUnlock('wallet')
    expect(await news(second)).toBe('waits')
    openWith('alice password')
    expect(await Promise.all([first, second, background])).toEqual([true, true, false])
    expect(need()).toBeUndefined()
    expect(WalletUnlockStore.locked).toBe(false)
    expect(await requestUnlock(ofAlice)).toBe(true)
    expect(need()).toBeUndefined()
  })

  it('of the user replace each other, but none of the background', async () => {
    const background = joinUnlock(ofAlice)
    const first = requestUnlock(ofAlice)
    const second = requestUnlock('wallet')
    expect(await first).toBe(false)
    expect(need()).toBe('wallet')
    expect(await news(background)).toBe('waits')
    openWith('wallet password', 'wallet')
    expect(await Promise.all([second, background])).toEqual([true, false])
  })

  it('end with a dismissed dialog, which leaves the open keys as they are', async () => {
    openWith('wallet password', 'wallet')
    const request = requestUnlock(ofAlice)
    expect(await news(request)).toBe('waits')
    WalletUnlockActions.cancel()
    expect(await request).toBe(false)
    expect(keyring.isOpen('wallet')).toBe(true)
  })

  it('end with a log-out', async () => {
    const request = requestUnlock(ofAlice)
    WalletUnlockActions.lock()
    expect(await request).toBe(false)
    expect(need()).toBeUndefined()
  })
})

interface ClockCase {
  readonly blocks?: number
  readonly lag?: number
  readonly clock: number
  readonly chain?: number
}

describe('open keys', () => {
  const minutes = (count: number) => vi.advanceTimersByTime(count * 60_000)

  it('of wallet and login are found together; those of a login replace an earlier one', () => {
    openWith('wallet password', 'wallet')
    openWith('alice password')
    expect(keyring.find(private_keys[0]?.pubkey ?? '')?.toHex()).toBe(PrivateKey.fromSeed('saved key').toHex())
    expect(keyring.isOpen(ofAlice)).toBe(true)
    expect(PrivateKeyStore.hasKey(alice.options.memo_key)).toBe(true)
    keyring.open({ login: { account: 'carol', keys: new Map() } })
    expect(keyring.isOpen(ofAlice)).toBe(false)
  })

  it('are gone when another account takes the place of theirs, whatever else has loaded', () => {
    openWith('alice password')
    AccountActions.setCurrentAccount('alice')
    expect(keyring.isOpen()).toBe(true)
    AccountActions.setCurrentAccount(undefined)
    expect(keyring.isOpen()).toBe(false)
  })

  it('are gone ten minutes after the last request of the user', async () => {
    openWith('alice password')
    minutes(9)
    await requestUnlock(ofAlice)
    minutes(9)
    await joinUnlock(ofAlice)
    expect(keyring.isOpen()).toBe(true)
    minutes(1)
    expect(keyring.isOpen()).toBe(false)
    expect(need()).toBeUndefined()
  })

  it('are gone when the phone wakes up, before any caller gets one', () => {
    openWith('alice password')
    vi.setSystemTime(Date.now() + 600_000)
    expect(keyring.find(alice.options.memo_key)).toBeUndefined()
    openWith('alice password')
    chainClock.headSeen('a time that cannot be read')
    vi.setSystemTime(Date.now() + 600_000)
    page.dispatchEvent(new Event('visibilitychange'))
    expect(WalletUnlockStore.locked).toBe(true)
  })

  // `lag`: seconds by which the phone's clock is slow. `clock`, `chain`: how far the two go on after the keys were opened.
  it.each([
    // First, because the page has not seen a block yet.
    ['open when a first block shows that the clock is slow', { blocks: 0, lag: 7200, clock: 3, chain: 3 }, true],
    ['open when the next node shows the same', { lag: 7200, clock: 3, chain: 3 }, true],
    ['open when the clock is corrected by minutes', { clock: -300, chain: 3 }, true],
    ['open when the clock was set back by an hour just before', { blocks: 1, lag: 3600, clock: 3, chain: 3 }, true],
    ['gone when the clock was set back by a day: the phone may have slept', { clock: -86_400 }, false],
    ['gone when the chain reveals a sleep that the clock hides', { clock: 180, chain: 7200 }, false],
  ])('are %s', (_, { blocks = 10, lag = 0, clock, chain }: ClockCase, isOpen) => {
    const now = Date.now()
    const connect = (seconds: number) => {
      chainClock.forgetHead()
      chainClock.headSeen(new Date(now + (lag + seconds) * 1000).toISOString().slice(0, 19))
      chainClock.sampleOffset()
    }
    for (let block = 0; block < blocks; block++) connect(0)
    chainClock.forgetHead()
    openWith('alice password')
    vi.setSystemTime(now + clock * 1000)
    if (chain) connect(chain)
    expect(keyring.isOpen()).toBe(isOpen)
  })

  it('stay when they are opened again at the moment of waking up', async () => {
    openWith('alice password')
    vi.setSystemTime(Date.now() + 600_000)
    expect(keyring.isOpen()).toBe(false)
    openWith('alice password')
    await news(Promise.resolve(true))
    expect(keyring.isOpen()).toBe(true)
  })

  it('are usable when the listeners are notified', () => {
    const seen: boolean[] = []
    const stop = keyring.listen(() => seen.push(keyring.isOpen(ofAlice)))
    vi.setSystemTime(Date.now() + 600_000)
    keyring.open(validatePassword('alice password', ofAlice) ?? {})
    stop()
    expect(seen).toEqual([true])
  })

  it('are asked for again when the dialog had opened them, but not after a log-out', async () => {
    void requestUnlock(ofAlice)
    openWith('alice password')
    minutes(10)
    expect(need()).toBe(ofAlice)
    openWith('alice password')
    WalletUnlockActions.lock()
    minutes(10)
    expect(need()).toBeUndefined()
  })
})

describe('a memo', () => {
  const saved = PrivateKey.fromSeed('saved key')
  const stranger = PrivateKey.fromSeed('stranger')
  const text = (key: PrivateKey) => key.toPublicKey().toString()
  const memo = (from: PrivateKey, to: string, message = '\ufeff谢谢') => ({
    from: text(from),
    to,
    nonce: '7',
    message: Buffer.from(Aes.encrypt_with_checksum(from, to, '7', new TextEncoder().encode(message))).toString('hex'),
  })

  it('tells what opens it, and is read with the key of either side', () => {
    const received = memo(stranger, alice.options.memo_key)
    expect(decodeMemo(received)).toEqual({ locked: [alice.options.memo_key] })
    openWith('alice password')
    expect(decodeMemo(received)).toEqual({ text: '\ufeff谢谢' })
    const sent = memo(saved, text(stranger))
    expect(decodeMemo(sent)).toEqual({ locked: stored })
    openWith('wallet password', 'wallet')
    expect(decodeMemo(sent)).toEqual({ text: '\ufeff谢谢' })
  })

  it('may be of others, or damaged', () => {
    openWith('wallet password', 'wallet')
    expect(decodeMemo(memo(stranger, text(PrivateKey.fromSeed('other'))))).toBe('foreign')
    expect(decodeMemo({ ...memo(saved, text(stranger)), message: '00'.repeat(16) })).toBe('unreadable')
  })
})
