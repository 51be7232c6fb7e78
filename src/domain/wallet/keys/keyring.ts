import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { type Aes, PrivateKey, type PublicKey } from '@chainlib/ecc'
import { BaseStore } from '@core/BaseStore'
import { text } from '@core/i18n/text'
import { storage } from '@core/storage'
import { UserError } from '@core/UserError'
import { AccountStore } from '@domain/user/AccountStore'
import * as v from 'valibot'
import type { PrivateKeyTcomb, WalletTcomb } from '../storage/records'
import { publicKeysOf } from './accountKeys'
import { openCipher } from './passwordScheme'

/** `account`: a key that can act for the current account. `wallet`: the local wallet itself, to save and derive keys. */
export type UnlockNeed = 'account' | 'wallet'

const DEFAULT_LOCK_SECONDS = 600
/** The longest time that a timer of the platform can take. */
const LONGEST_TIMER = 2 ** 31 - 1

function lockTime(): number {
  return storage.get('lockTimeout', v.pipe(v.number(), v.gtValue(0)), DEFAULT_LOCK_SECONDS) * 1000
}

interface OpenKeys {
  /** Keys that follow from an account's password, by public key. They are never stored. */
  readonly login?: { readonly account: string; readonly keys: ReadonlyMap<string, PrivateKey> }
  readonly wallet?: {
    readonly cipher: Aes
    /** Those in use. A key remembers what it shares with whom, which makes memos fast. */
    readonly keys: Map<string, PrivateKey>
  }
}
const nothing: OpenKeys = {}
const isEmpty = ({ login, wallet }: OpenKeys) => !login && !wallet

interface State {
  readonly isOpen: boolean
  /** The keys went because their time was over. */
  readonly isTimedOut: boolean
}

/** The only place that holds open keys. */
class Keyring extends BaseStore<State> {
  #open = nothing
  /** What was open before the unlock dialog opened something. */
  #before: OpenKeys | undefined
  #deadline = 0
  #timer: ReturnType<typeof setTimeout> | undefined
  /** Public keys of the latest login. They outlive the lock. */
  #known: { readonly account: string; readonly keys: ReadonlySet<string> } | undefined
  #records: () => ReadonlyMap<string, PrivateKeyTcomb> = () => new Map()

  constructor() {
    super({ isOpen: false, isTimedOut: false })
    // Timers stand still while the phone sleeps.
    if (typeof document !== 'undefined') document.addEventListener('visibilitychange', this.#check)
  }

  /** The stored keys of the open wallet are handed in, because they import this. */
  records(records: () => ReadonlyMap<string, PrivateKeyTcomb>): void {
    this.#records = records
  }

  /** Only what can be used now: keys of the login, then those of the open wallet. */
  find(publicKey: string | PublicKey): PrivateKey | undefined {
    const name = publicKey.toString()
    const { login, wallet } = this.#usable()
    const known = login?.keys.get(name) ?? wallet?.keys.get(name)
    const record = this.#records().get(name)
    if (known || !wallet || !record) return known
    try {
      const key = PrivateKey.fromBuffer(wallet.cipher.decryptHexToBuffer(record.encrypted_key))
      wallet.keys.set(name, key)
      return key
    } catch (error) {
      console.error(`The stored key of ${name} is damaged`, error)
      return undefined
    }
  }

  /** Without a need: any key at all. */
  isOpen(need?: UnlockNeed): boolean {
    const { login, wallet } = this.#usable()
    if (need === 'wallet') return wallet !== undefined
    const name = need && currentAccount()
    if (!name || login?.account === name) return login !== undefined || wallet !== undefined
    return wallet !== undefined && this.canWalletActFor(name)
  }

  /** Whether the wallet stores a key of this account, open or locked. */
  canWalletActFor(name: string): boolean {
    const account = ChainStore.getAccount(name)
    return account ? publicKeysOf(account).some(key => this.#records().has(key)) : false
  }

  /** Whether the current account's login has this key, open or locked. */
  isOfLogin(publicKey: string): boolean {
    return this.#known?.account === currentAccount() && this.#known?.keys.has(publicKey) === true
  }

  /** In place of the keys of an earlier login. Without keys they are only forgotten. */
  openLogin(account: string, keys: ReadonlyMap<string, PrivateKey>): void {
    const { wallet } = this.#usable()
    if (keys.size > 0) this.#known = { account, keys: new Set(keys.keys()) }
    const login = keys.size > 0 && { login: { account, keys } }
    this.#hold({ ...login, ...(wallet && { wallet }) })
    if (login) this.#startTime()
  }

  /** Answers whether the password is right. A wrong one changes nothing. */
  openWallet(record: WalletTcomb, password: string): boolean {
    const cipher = cipherOf(record, password)
    if (!cipher) return false
    this.#hold({ ...this.#usable(), wallet: { cipher, keys: new Map() } })
    this.#startTime()
    return true
  }

  /** For another wallet. */
  closeWallet(): void {
    const without = ({ login }: OpenKeys): OpenKeys => (login ? { login } : nothing)
    this.#before &&= without(this.#before)
    this.#hold(without(this.#open))
  }

  /** Encrypts for the open wallet's database. */
  seal(secret: Uint8Array): string {
    return this.#cipher().encryptToHex(secret)
  }

  unseal(encrypted: string): Uint8Array {
    return this.#cipher().decryptHexToBuffer(encrypted)
  }

  /** The user is here: the keys stay open for another full time. */
  postpone(): void {
    if (!isEmpty(this.#usable())) this.#startTime()
  }

  /** Forgets every key. Who waits for an unlock goes on waiting: lock buttons and log-out take `WalletUnlockActions.lock`. */
  lock(): void {
    this.#before = undefined
    this.#hold(nothing)
  }

  /** For the log-out: also what outlives a lock. */
  forget(): void {
    this.#known = undefined
    this.lock()
  }

  /** What is opened from now on, `takeBack` can take back. */
  begin(): void {
    this.#before ??= this.#usable()
  }

  /** Forgets what the unlock dialog has opened since it came up: when it is dismissed, or stays after a refused login. */
  takeBack(): void {
    if (this.#before) this.#hold(this.#before)
    this.#before = undefined
  }

  /** What the dialog has opened stays open. */
  keep(): void {
    this.#before = undefined
  }

  #startTime(): void {
    const time = lockTime()
    this.#deadline = Date.now() + time
    clearTimeout(this.#timer)
    this.#timer = setTimeout(this.#timeOut, Math.min(time, LONGEST_TIMER))
  }

  #cipher(): Aes {
    const { wallet } = this.#usable()
    if (!wallet) throw new UserError(text('wallet.locked'))
    return wallet.cipher
  }

  #usable(): OpenKeys {
    if (Date.now() < this.#deadline) return this.#open
    // Not at once: this may be asked while a component is drawn.
    queueMicrotask(this.#check)
    return nothing
  }

  readonly #check = (): void => {
    if (Date.now() >= this.#deadline) this.#timeOut()
  }

  readonly #timeOut = (): void => {
    if (isEmpty(this.#open)) return
    this.lock()
    this.setState({ isTimedOut: true })
  }

  #hold(open: OpenKeys): void {
    this.#open = open
    if (isEmpty(open)) clearTimeout(this.#timer)
    this.setState({ isOpen: !isEmpty(open), isTimedOut: false })
  }
}

const currentAccount = () => AccountStore.getState().currentAccount

export const keyring = new Keyring()

function cipherOf(record: WalletTcomb, password: string): Aes | undefined {
  try {
    return openCipher(record, password)
  } catch (error) {
    console.error('The wallet record is damaged', error)
    return undefined
  }
}
