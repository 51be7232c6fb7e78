import { ALLOW_TOO_SHORT, ChainValidation } from '@chainlib/chain/ChainValidation'
import { BaseStore } from '@core/BaseStore'
import { storage } from '@core/storage'
import * as v from 'valibot'
import { AccountActions } from './AccountActions'
import { referrerOf } from './referrerOf'

interface State {
  /** The account that the user works with. `accounts/userEvents.ts` says what changes it. */
  readonly currentAccount: string | undefined
  /** The current account, if the user has logged in to it. Otherwise it came from a wallet, and leaves with it. */
  readonly passwordAccount: string | undefined
  /** Names of the accounts that the user has had with the open wallet, as its database has them. */
  readonly linkedAccounts: ReadonlySet<string>
  /** The services' session of `currentAccount`. */
  readonly token: string | undefined
  /** The account that the invitation in the page's address names. */
  readonly referralAccount: string | undefined
}

const accountName = v.pipe(
  v.string(),
  v.check(name => ChainValidation.is_account_name(name, ALLOW_TOO_SHORT)),
)

const noUser = {
  currentAccount: undefined,
  passwordAccount: undefined,
  token: undefined,
}

const records = ['token', 'passwordAccount', 'currentAccount'] as const

/**
 * Announced after all changes of a task, once: a login sets the account and then its session. Other pages that followed each
 * record would join a session to another account, or send requests without one.
 */
const USER = 'user'

/** Owns the current account and its session, also for the other pages of the app. Loads neither the wallet nor the chain cache. */
class Store extends BaseStore<State> {
  #isAnnouncing = false
  readonly #onSwitchedElsewhere = new Set<() => void>()
  /** A visitor who logs in stays the same user, and gets the account. */
  #user = { account: this.getState().currentAccount }

  constructor() {
    super({
      ...noUser,
      linkedAccounts: new Set(),
      ...storedUser(),
      referralAccount: typeof location === 'undefined' ? undefined : referrerOf(location.search),
    })
    this.onChanged(previous => {
      const { currentAccount: account } = this.getState()
      if (previous === undefined) this.#user.account = account
      else this.#user = { account }
    })
    storage.follow([USER], () => {
      const user = storedUser()
      const isOther = user.currentAccount !== this.getState().currentAccount
      this.setState(user)
      if (isOther) for (const react of this.#onSwitchedElsewhere) react()
    })
    this.follow(AccountActions.setCurrentAccount, name => this.#identify({ currentAccount: name || undefined }))
    this.follow(AccountActions.setToken, token => this.#identify({ token: token || undefined }))
    this.follow(AccountActions.linkAccount, name => {
      assertName(name, ALLOW_TOO_SHORT)
      this.#identify({ currentAccount: name, passwordAccount: name })
    })
    this.follow(AccountActions.setPasswordAccount, passwordAccount => this.#identify({ passwordAccount }))
    this.follow(AccountActions.addAccount, name => {
      assertName(name)
      const { currentAccount = name } = this.getState()
      this.#identify({ currentAccount })
    })
    this.follow(AccountActions.setLinkedAccounts, linkedAccounts => this.setState({ linkedAccounts }))
    this.follow(AccountActions.forgetUser, () => {
      this.setState(noUser)
      storage.clear()
    })
  }

  /**
   * Calls back after another page has changed the current account, before anything is rendered for it, until the returned function
   * is called.
   */
  onSwitchedElsewhere(react: () => void): () => void {
    this.#onSwitchedElsewhere.add(react)
    return () => this.#onSwitchedElsewhere.delete(react)
  }

  /**
   * Calls back after each change of the current account, in this page or another, until the returned function is called. `previous` is
   * undefined if there was none.
   */
  onChanged(react: (previous: string | undefined) => void): () => void {
    let current = this.getState().currentAccount
    return this.listen(({ currentAccount }) => {
      if (currentAccount === current) return
      const previous = current
      current = currentAccount
      react(previous)
    })
  }

  /** Like `onChanged`, but leaves out the first login of a visitor: there is nothing of a previous user to remove. */
  onReplaced(react: () => void): void {
    this.onChanged(previous => previous !== undefined && react())
  }

  /**
   * Returns a function that tells whether the user is still the same. After each wait of a request it keeps the next user from being
   * asked for a password, reading a refusal or paying for what this one has started. Call `watchUser` before the first wait.
   */
  watchUser(): () => boolean {
    const user = this.#user
    return () => user.account === this.getState().currentAccount
  }

  /** Changes and stores the user. Another account ends the session. */
  #identify(change: Partial<State>): void {
    const before = this.getState()
    const isOther = 'currentAccount' in change && change.currentAccount !== before.currentAccount
    this.setState({ ...(isOther && { passwordAccount: undefined, token: undefined }), ...change })
    persist(this.getState())
    this.#announce()
  }

  #announce(): void {
    if (this.#isAnnouncing) return
    this.#isAnnouncing = true
    queueMicrotask(() => {
      this.#isAnnouncing = false
      storage.announce(USER)
    })
  }
}

function storedUser(): Pick<State, (typeof records)[number]> {
  return {
    currentAccount: storage.get('currentAccount', accountName, undefined),
    passwordAccount: storage.get('passwordAccount', accountName, undefined),
    token: storage.get('token', v.string(), undefined),
  }
}

function persist(state: Readonly<State>): void {
  try {
    for (const name of records) storage.set(name, state[name] ?? null)
    storage.share('account_name', state.currentAccount)
  } catch (error) {
    console.warn('The next start will ask for the login again', error)
    // The storage is full. The records of the previous user must not stay.
    for (const name of records) storage.remove(name)
    storage.share('account_name', undefined)
  }
}

function assertName(name: string, allowTooShort = false): void {
  if (!ChainValidation.is_account_name(name, allowTooShort)) throw new Error(`Invalid account name: ${name}`)
}

export const AccountStore = new Store()
