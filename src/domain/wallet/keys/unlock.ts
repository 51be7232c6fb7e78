import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { BaseStore } from '@core/BaseStore'
import { dispatcher } from '@core/dispatcher'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { AccountStore } from '@domain/user/AccountStore'
import { findClosedWallet } from '../findClosedWallet'
import { openWalletName, WalletDb } from '../WalletDb'
import { matchKeys, publicKeysOf, signersOf } from './accountKeys'
import { keyring, type OpenKeys, type UnlockNeed } from './keyring'
import { PrivateKeyStore } from './PrivateKeyStore'
import { openCipher } from './passwordScheme'

/*
 * Before you use a key, call `requestUnlock` for what the user has started, `joinUnlock` for what runs in the background. For memos
 * `unlockMemoKey` does so, for requests to the services `unlockForServices`.
 *
 * A key that an operation needs is in one of four states:
 *
 * | state   | what it means                                   | what leads to another state                                   |
 * | ------- | ----------------------------------------------- | ------------------------------------------------------------- |
 * | locked  | the key is not in the keyring                   | `requestUnlock` → asking                                      |
 * | asking  | the dialog waits for the password               | right password → opening; dismissed, `lock` → locked          |
 * | opening | the dialog has the key, the keyring not yet:    | login done → open; refused → asking;                          |
 * |         | the services check the login                    | dismissed, `lock` → locked                                    |
 * | open    | the keyring has the key, requests get `true`    | `lock`, another account or wallet, or none → locked;          |
 * |         |                                                 | 10 min without a request → asking after the dialog, or locked |
 *
 * Requests that end in "locked" get `false`.
 */

interface State {
  /** What the unlock dialog has to open. The dialog is open while this is set. */
  readonly need: UnlockNeed | undefined
}

interface Request {
  readonly need: UnlockNeed
  answer(isOpen: boolean): void
}

export const WalletUnlockActions = {
  /** Adds keys that a password has opened, and answers each waiting request by whether its need is met. */
  change: dispatcher.action<OpenKeys>(),
  /** Answers all requests after the dialog was closed. */
  cancel: dispatcher.action(),
  /** Locks all keys. */
  lock: dispatcher.action(),
}

/** Also notifies listeners of every change of the open keys. Components that show memos subscribe to the whole state. */
class Store extends BaseStore<State> {
  /** The request of the user. There is at most one. */
  #asked: Request | undefined
  /** Background requests, which wait for the open dialog. */
  #joined: readonly Request[] = []
  /** The need for which the dialog has opened keys. After the timeout it opens again for that. */
  #reopen: UnlockNeed | undefined

  constructor() {
    super({ need: undefined })
    keyring.listen(({ isTimedOut }) => {
      const { need = isTimedOut ? this.#reopen : undefined } = this.getState()
      this.setState({ need })
    })
    this.follow(WalletUnlockActions.change, keys => {
      // Undefined if the login screen has opened them.
      this.#reopen = this.getState().need
      keyring.open(keys)
      this.#finish(({ need }) => keyring.isOpen(currentNeed(need)))
    })
    this.follow(WalletUnlockActions.cancel, () => this.#finish(() => false))
    this.follow(WalletUnlockActions.lock, () => {
      this.#reopen = undefined
      keyring.lock()
      this.#finish(() => false)
    })
  }

  /** Whether no key at all is open. */
  get locked(): boolean {
    return !keyring.isOpen()
  }

  ask(need: UnlockNeed): Promise<boolean> {
    if (keyring.isOpen(need)) return this.join(need)
    this.#asked?.answer(false)
    return new Promise(answer => {
      this.#asked = { need, answer }
      this.setState({ need })
    })
  }

  /** Waits for an open dialog even if the need is met, because its login may still be refused. */
  join(need: UnlockNeed): Promise<boolean> {
    const isUp = this.getState().need !== undefined
    if (!isUp && keyring.isOpen(need)) return Promise.resolve(true)
    return new Promise(answer => {
      this.#joined = [...this.#joined, { need, answer }]
      if (!isUp) this.setState({ need })
    })
  }

  #finish(isMet: (request: Request) => boolean): void {
    const requests = this.#asked ? [this.#asked, ...this.#joined] : this.#joined
    this.#asked = undefined
    this.#joined = []
    this.setState({ need: undefined })
    for (const request of requests) request.answer(isMet(request))
  }
}
export const WalletUnlockStore = new Store()

/**
 * Requests keys for an action of the user. Resolves to false if the user cancels or starts another action. Throws a
 * `UserError` if no password can open what is needed.
 */
export async function requestUnlock(need: UnlockNeed): Promise<boolean> {
  keyring.postpone()
  if (isOnPhone(need)) return WalletUnlockStore.ask(need)
  // The key can be in a wallet that could not be opened.
  const { error } = WalletDb.getState()
  if (error) throw new UserError(error)
  if (need === 'wallet') throw new UserError(text('wallet.none_yet'))
  const wallet = await findClosedWallet(need)
  throw new UserError(wallet ? text('wallet.key_elsewhere', { wallet }) : text('wallet.no_key'))
}

/** Requests keys in the background: joins the open dialog, or opens one. Does not replace a request of the user. */
export async function joinUnlock(need: UnlockNeed): Promise<boolean> {
  return isOnPhone(need) && WalletUnlockStore.join(need)
}

/** Names whose passwords open what is needed: that of the current account, that of the local wallet, or either. */
export interface Openers {
  readonly account?: string | undefined
  readonly wallet?: string | undefined
}

export function openersOf(need: UnlockNeed): Openers {
  const wallet = openWalletName()
  if (need === 'wallet') return { wallet }
  const { currentAccount } = AccountStore.getState()
  const account = currentAccount && ChainStore.getAccount(currentAccount)
  // Until the chain has named the account's keys, they may be what is needed.
  const isOfAccount = account ? publicKeysOf(account).some(key => need.includes(key)) : account === undefined
  const { keys } = PrivateKeyStore.getState()
  return {
    account: isOfAccount ? currentAccount : undefined,
    wallet: need.some(key => keys.has(key)) ? wallet : undefined,
  }
}

/** Whether each private key that can sign for the current account opens what is needed. Memos can need another one. */
export function takesEachSigner(need: UnlockNeed): boolean {
  const { account } = openersOf(need)
  const known = account ? ChainStore.getAccount(account) : undefined
  return need !== 'wallet' && !!known && signersOf(known).every(key => need.includes(key))
}

/**
 * Returns what a waiting request needs now: another device may change the account's password while the dialog is open. If no password
 * opens the requested keys any more, returns those that the account has now.
 */
export function currentNeed(need: UnlockNeed): UnlockNeed {
  const account = ChainStore.getAccount(AccountStore.getState().currentAccount)
  return account && need !== 'wallet' && !isOnPhone(need) ? publicKeysOf(account) : need
}

/** Whether what is needed is open, or a password can open it. */
export function isOnPhone(need: UnlockNeed): boolean {
  if (keyring.isOpen(need)) return true
  const { account, wallet } = openersOf(need)
  return account !== undefined || wallet !== undefined
}

/**
 * Returns the keys that a password opens, without using them yet; undefined if none of them is needed. An account also takes
 * one of its private keys as WIF text, and must be in the chain cache.
 */
export function validatePassword(password: string, need: UnlockNeed): OpenKeys | undefined {
  const openers = openersOf(need)
  const account = openers.account ? ChainStore.getAccount(openers.account) : undefined
  if (account && need !== 'wallet') {
    const keys = matchKeys(account, password)
    if (need.some(key => keys.has(key))) return { login: { account: account.name, keys } }
  }
  const { wallet } = WalletDb.getState()
  const cipher = openers.wallet && wallet ? openCipher(wallet, password) : undefined
  return cipher && { wallet: cipher }
}
