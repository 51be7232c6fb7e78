import { ChainValidation } from '@chainlib/chain/ChainValidation'
import { BaseStore } from '@core/BaseStore'
import { storage } from '@core/storage'
import * as v from 'valibot'
import { AccountActions } from './AccountActions'
import { referrerOf } from './referrerOf'

interface State {
  /** The account that the user works with. Only a login or a choice sets it. */
  readonly currentAccount: string | undefined
  /** Names of the accounts that are stored with the open wallet, and of those that its keys can sign for. */
  readonly linkedAccounts: ReadonlySet<string>
  /** The services' session of `currentAccount`. */
  readonly token: string | undefined
  /** The account that the invitation in the page's address names. */
  readonly referralAccount: string | undefined
}

const accountName = v.pipe(
  v.string(),
  v.check(name => ChainValidation.is_account_name(name, true)),
)

const noUser = { currentAccount: undefined, linkedAccounts: new Set<string>(), token: undefined }

/** Owns the current account and its session. Loads neither the wallet nor the chain cache. */
class Store extends BaseStore<State> {
  constructor() {
    super({
      ...noUser,
      currentAccount: storage.get('currentAccount', accountName, undefined),
      token: storage.get('token', v.string(), undefined),
      referralAccount: typeof location === 'undefined' ? undefined : referrerOf(location.search),
    })
    this.follow(AccountActions.setCurrentAccount, name => this.#identify({ currentAccount: name || undefined }))
    this.follow(AccountActions.setToken, token => this.#identify({ token: token || undefined }))
    this.follow(AccountActions.linkAccount, name => {
      assertName(name, true)
      this.#identify({ currentAccount: name, linkedAccounts: new Set([name]) })
    })
    this.follow(AccountActions.unlinkAccount, name => {
      const linkedAccounts = new Set(this.getState().linkedAccounts)
      linkedAccounts.delete(name)
      this.#identify({ linkedAccounts, ...(linkedAccounts.size === 0 && { currentAccount: undefined }) })
    })
    this.follow(AccountActions.addAccount, name => {
      assertName(name, false)
      const { currentAccount = name, linkedAccounts } = this.getState()
      this.#identify({ currentAccount, linkedAccounts: new Set([...linkedAccounts, name]) })
    })
    this.follow(AccountActions.setLinkedAccounts, linkedAccounts => this.setState({ linkedAccounts }))
    this.follow(AccountActions.forgetUser, () => {
      this.setState(noUser)
      storage.clear()
    })
  }

  /** Changes and stores the user. Another account ends the session. */
  #identify(change: Partial<State>): void {
    const before = this.getState()
    const isOther = 'currentAccount' in change && change.currentAccount !== before.currentAccount
    this.setState({ ...change, ...(isOther && { token: undefined }) })
    persist(this.getState())
  }
}

function persist({ currentAccount, token }: Readonly<State>): void {
  // Removed first: if the storage is full, the records of the previous user must not stay.
  for (const name of ['currentAccount', 'token']) storage.remove(name)
  storage.share('account_name', undefined)
  try {
    storage.set('currentAccount', currentAccount ?? null)
    storage.set('token', token ?? null)
    storage.share('account_name', currentAccount)
  } catch (error) {
    console.warn('The next start will ask for the login again', error)
  }
}

function assertName(name: string, mayBeShort: boolean): void {
  if (!ChainValidation.is_account_name(name, mayBeShort)) throw new Error(`Invalid account name: ${name}`)
}

export const AccountStore = new Store()
