import { chainClock } from '@chainlib/chain/chainClock'
import { type Aes, PrivateKey, type PublicKey } from '@chainlib/ecc'
import { BaseStore } from '@core/BaseStore'
import { text } from '@core/i18n/text'
import { storage } from '@core/storage'
import { UserError } from '@core/UserError'
import { AccountStore } from '@domain/user/AccountStore'
import * as v from 'valibot'
import type { PrivateKeyTcomb } from '../storage/records'

/** The local wallet itself, to save and derive keys, or public keys of which one is needed. */
export type UnlockNeed = 'wallet' | readonly string[]

/** Keys that a password has opened. */
export interface OpenKeys {
  /** Keys of an account's password, by public key. They are never stored. */
  readonly login?: { readonly account: string; readonly keys: ReadonlyMap<string, PrivateKey> } | undefined
  /** The cipher of the local wallet. */
  readonly wallet?: Aes | undefined
}

/** Finds the private key of a public key among open keys. */
export type FindKey = (publicKey: string | PublicKey) => PrivateKey | undefined

const none: OpenKeys = {}
const isEmpty = ({ login, wallet }: OpenKeys) => !login && !wallet

/** Auto-lock: open keys are locked after this time without a request of the user. */
const DEFAULT_LOCK_SECONDS = 600
/** The longest time that `setTimeout` accepts. */
const LONGEST_TIMER = 2 ** 31 - 1

function lockTime(): number {
  return storage.get('lockTimeout', v.pipe(v.number(), v.gtValue(0)), DEFAULT_LOCK_SECONDS) * 1000
}

interface State {
  /** Whether any key is open. */
  readonly isOpen: boolean
  /** Whether the last keys were locked by the timeout. */
  readonly isTimedOut: boolean
}

/** The only place that holds open keys for the whole app. */
class Keyring extends BaseStore<State> {
  #open = none
  #lockTime = 0
  /** When the user last requested keys, by the phone's clock. */
  #requestedAt = 0
  /** The same by the chain's time: the phone's clock can be set back while the phone sleeps. */
  #requestedAtChain = 0
  #timer: ReturnType<typeof setTimeout> | undefined
  /** Public keys of the last login. A lock does not remove them. */
  #known: { readonly account: string; readonly keys: ReadonlySet<string> } | undefined
  #records: () => ReadonlyMap<string, PrivateKeyTcomb> = () => new Map()
  /** Keys that the wallet's cipher has decrypted. Each caches its shared secrets, which makes memos fast. */
  readonly #decrypted = new WeakMap<Aes, Map<string, PrivateKey>>()

  constructor() {
    super({ isOpen: false, isTimedOut: false })
    // Timers are paused while the phone sleeps.
    if (typeof document !== 'undefined') document.addEventListener('visibilitychange', this.#check)
    // Here, so that the next user finds no open keys whatever other code has loaded.
    AccountStore.onReplaced(() => this.forget())
  }

  /** Sets the function that returns the stored keys of the open wallet. Their store imports this module. */
  records(records: () => ReadonlyMap<string, PrivateKeyTcomb>): void {
    this.#records = records
  }

  readonly find: FindKey = publicKey => this.#findIn(this.#usable(), publicKey.toString())

  /** Returns a `find` for keys that are not in use yet. */
  finder(keys: OpenKeys): FindKey {
    return publicKey => this.#findIn(keys, publicKey.toString())
  }

  /** Whether what is needed is open; without a need, whether any key is. */
  isOpen(need?: UnlockNeed): boolean {
    const open = this.#usable()
    if (!need) return !isEmpty(open)
    return need === 'wallet' ? open.wallet !== undefined : need.some(key => this.#findIn(open, key))
  }

  /** Whether the current account's login has this key, open or locked. */
  isOfLogin(publicKey: string): boolean {
    return this.#known?.account === AccountStore.getState().currentAccount && this.#known?.keys.has(publicKey) === true
  }

  /** Adds keys to the open ones. Removes those of another account's login. */
  open({ login, wallet }: OpenKeys): void {
    const before = this.#usable()
    const earlier = login?.account === before.login?.account ? before.login?.keys : undefined
    const keys = new Map([...(earlier ?? []), ...(login?.keys ?? [])])
    if (login) this.#known = { account: login.account, keys: new Set(keys.keys()) }
    // `#set` notifies listeners, which look up keys: the new time must count by then.
    this.#startTime()
    this.#set({ login: login ? { ...login, keys } : before.login, wallet: wallet ?? before.wallet })
  }

  /** Removes the keys of the local wallet, before another one opens. */
  closeWallet(): void {
    this.#set({ login: this.#open.login })
  }

  /** Encrypts for the open wallet's database. */
  seal(secret: Uint8Array): string {
    return this.#cipher().encryptToHex(secret)
  }

  unseal(encrypted: string): Uint8Array {
    return this.#cipher().decryptHexToBuffer(encrypted)
  }

  /** Restarts the time until the open keys are locked. */
  postpone(): void {
    if (!isEmpty(this.#usable())) this.#startTime()
  }

  /** Forgets every key. Lock buttons and the log-out call `WalletUnlockActions.lock`, which also answers waiting requests. */
  lock(): void {
    this.#set(none)
  }

  /** Locks, and forgets which keys the last login had. For the log-out. */
  forget(): void {
    this.#known = undefined
    this.lock()
  }

  #findIn({ login, wallet }: OpenKeys, publicKey: string): PrivateKey | undefined {
    return login?.keys.get(publicKey) ?? (wallet && this.#decrypt(wallet, publicKey))
  }

  #decrypt(cipher: Aes, publicKey: string): PrivateKey | undefined {
    const record = this.#records().get(publicKey)
    if (!record) return undefined
    const decrypted = this.#decrypted.get(cipher) ?? new Map<string, PrivateKey>()
    this.#decrypted.set(cipher, decrypted)
    const known = decrypted.get(publicKey)
    if (known) return known
    try {
      const key = PrivateKey.fromBuffer(cipher.decryptHexToBuffer(record.encrypted_key))
      decrypted.set(publicKey, key)
      return key
    } catch (error) {
      console.error(`The stored key of ${publicKey} is damaged`, error)
      return undefined
    }
  }

  #startTime(): void {
    this.#lockTime = lockTime()
    this.#requestedAt = Date.now()
    this.#requestedAtChain = chainClock.latest()
    clearTimeout(this.#timer)
    this.#timer = setTimeout(this.#timeOut, Math.min(this.#lockTime, LONGEST_TIMER))
  }

  #cipher(): Aes {
    const { wallet } = this.#usable()
    if (!wallet) throw new UserError(text('wallet.locked'))
    return wallet
  }

  /** Whether the lock time has passed, also for keys that a caller has got before. */
  isOverdue(): boolean {
    // A clock that was set back by as much hides how long the phone has slept.
    const passed = Math.abs(Date.now() - this.#requestedAt)
    return passed >= this.#lockTime || chainClock.named() - this.#requestedAtChain >= this.#lockTime
  }

  #usable(): OpenKeys {
    if (!this.isOverdue()) return this.#open
    // In a microtask, because this may run during a render.
    queueMicrotask(this.#check)
    return none
  }

  readonly #check = (): void => {
    if (this.isOverdue()) this.#timeOut()
  }

  readonly #timeOut = (): void => {
    if (isEmpty(this.#open)) return
    this.lock()
    this.setState({ isTimedOut: true })
  }

  #set(open: OpenKeys): void {
    this.#open = open
    if (isEmpty(open)) clearTimeout(this.#timer)
    this.setState({ isOpen: !isEmpty(open), isTimedOut: false })
  }
}

export const keyring = new Keyring()
