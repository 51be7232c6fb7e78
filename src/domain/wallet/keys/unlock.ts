import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import { BaseStore } from '@core/BaseStore'
import { altObj } from '@core/dispatcher'
import { AccountStore } from '@domain/user/AccountStore'
import { WalletDb } from '../WalletDb'
import { matchKeys } from './accountKeys'
import { keyring, type UnlockNeed } from './keyring'

interface State {
  /** What the dialog is to open. It is on screen while there is a need. */
  readonly need: UnlockNeed | undefined
  /** No key at all is open. */
  readonly locked: boolean
}

interface Request {
  readonly need: UnlockNeed
  answer(isOpen: boolean): void
}

export const WalletUnlockActions = {
  /** A login is complete: answers each waiting request by whether its need is met. */
  change: altObj.action(),
  /** The dialog was dismissed: forgets what it has opened and answers false. */
  cancel: altObj.action(),
  /** Forgets every key and answers false. Also for the log-out. */
  lock: altObj.action(),
}

/** Tells also of every change of the open keys: whoever shows a memo listens to the whole state. */
class Store extends BaseStore<State> {
  /** What the user wants. There is one such request. */
  #asked: Request | undefined
  /** Whoever waits with the dialog that is on screen. */
  #joined: readonly Request[] = []
  /** What the dialog was for when it opened the keys. When their time is over, it comes back by itself. */
  #reopen: UnlockNeed | undefined

  constructor() {
    super({ need: undefined, locked: true })
    keyring.listen(({ isOpen, isTimedOut }) => {
      const { need = isTimedOut ? this.#reopen : undefined } = this.getState()
      this.setState({ locked: !isOpen, need })
    })
    this.follow(WalletUnlockActions.change, () => {
      // Without a dialog it was the login screen.
      this.#reopen &&= this.getState().need
      keyring.keep()
      this.#finish(({ need }) => keyring.isOpen(need))
    })
    this.follow(WalletUnlockActions.cancel, () => {
      keyring.takeBack()
      this.#finish(() => false)
    })
    this.follow(WalletUnlockActions.lock, () => {
      this.#reopen = undefined
      keyring.lock()
      this.#finish(() => false)
    })
  }

  ask(need: UnlockNeed): Promise<boolean> {
    if (keyring.isOpen(need)) return this.join(need)
    this.#asked?.answer(false)
    return new Promise(answer => {
      this.#asked = { need, answer }
      this.setState({ need })
    })
  }

  /** The dialog may still be busy with the services, so while it is up even those wait whose need is met. */
  join(need: UnlockNeed): Promise<boolean> {
    const isUp = this.getState().need !== undefined
    if (!isUp && keyring.isOpen(need)) return Promise.resolve(true)
    return new Promise(answer => {
      this.#joined = [...this.#joined, { need, answer }]
      if (!isUp) this.setState({ need })
    })
  }

  openedByDialog(need: UnlockNeed): void {
    this.#reopen = need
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

/** The user wants something. False: there is no key, and the task ends here. Replaces an older request, which gets false. */
export async function requestUnlock(need: UnlockNeed = 'account'): Promise<boolean> {
  keyring.postpone()
  if (isAccountWanted()) await fetchAccount()
  return WalletUnlockStore.ask(need)
}

/** The app wants something in the background. Waits with the dialog that is on screen, or opens one; replaces nobody. */
export async function joinUnlock(need: UnlockNeed = 'account'): Promise<boolean> {
  if (isAccountWanted()) await fetchAccount()
  return WalletUnlockStore.join(need)
}

/** Only the account tells whether the open wallet has a key for it. */
const isAccountWanted = () => keyring.isOpen('wallet') && !keyring.isOpen('account')

async function fetchAccount(): Promise<void> {
  const { currentAccount: name } = AccountStore.getState()
  if (name) await FetchChain('getAccount', name).catch(() => undefined)
}

/**
 * The dialog's check of what was typed: the password or a private key of the current account, or the wallet's password.
 * Answers what it has opened; undefined when that is nothing of use. The current account must be in the cache.
 */
export function unlockWith(secret: string): UnlockNeed | undefined {
  const { need = 'account' } = WalletUnlockStore.getState()
  const opened = open(need, secret)
  if (opened) WalletUnlockStore.openedByDialog(need)
  return opened
}

function open(need: UnlockNeed, secret: string): UnlockNeed | undefined {
  const { currentAccount: name } = AccountStore.getState()
  const account = need === 'account' && name ? ChainStore.getAccount(name) : undefined
  const keys = account ? matchKeys(account, secret) : undefined
  keyring.begin()
  if (account && keys?.size) {
    keyring.openLogin(account.name, keys)
    return 'account'
  }

  const { wallet } = WalletDb.getState()
  const isOfUse = need === 'wallet' || !name || keyring.canWalletActFor(name)
  const wasOpen = keyring.isOpen('account')
  if (!wallet || !isOfUse || !keyring.openWallet(wallet, secret)) return undefined
  return name && !wasOpen && keyring.isOpen('account') ? 'account' : 'wallet'
}
