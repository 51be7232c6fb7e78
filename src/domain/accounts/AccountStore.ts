import { ChainValidation } from '@chainlib/chain/ChainValidation'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import { reuse } from '@chainlib/chain/cache/reuse'
import type { Answer, ChainAccount } from '@chainlib/chain/objects'
import { BaseStore } from '@core/BaseStore'
import { queryClient } from '@core/queryClient'
import { storage } from '@core/storage'
import { TransactionConfirmActions } from '@domain/transactions/TransactionConfirmActions'
import { AddressIndex } from '@domain/wallet/keys/AddressIndex'
import { keyring } from '@domain/wallet/keys/keyring'
import { PrivateKeyStore } from '@domain/wallet/keys/PrivateKeyStore'
import { WalletUnlockActions } from '@domain/wallet/keys/unlock'
import { onWalletOpened } from '@domain/wallet/openWallet'
import { iDB } from '@domain/wallet/storage/database'
import { AccountActions } from './AccountActions'
import { AccountRefsStore } from './AccountRefsStore'
import { type AuthorityLevel, accountAuthority, type Reach } from './accountAuthority'
import { referrerOf } from './referrerOf'

interface State {
  /** The user. It is never guessed. */
  readonly currentAccount: string | undefined
  /** Names of the accounts that the open wallet remembers, and of those that its keys can sign for. */
  readonly linkedAccounts: ReadonlySet<string>
  /** The services' session of `currentAccount`. */
  readonly token: string | undefined
  /** Whoever invited the user to this page. */
  readonly referralAccount: string | undefined
}

const nobody = { currentAccount: undefined, linkedAccounts: new Set<string>(), token: undefined }

const reach: Reach = {
  hasKey: PrivateKeyStore.hasKey,
  hasAddress(address) {
    const publicKey = AddressIndex.getState().addresses.get(address)
    return publicKey !== undefined && PrivateKeyStore.hasKey(publicKey)
  },
  getAccount: id => ChainStore.getAccount(id),
}

class Store extends BaseStore<State> {
  #mine: readonly string[] = []

  constructor() {
    super({
      ...nobody,
      currentAccount: storage.get('currentAccount', undefined),
      token: storage.get('token', undefined),
      referralAccount: typeof location === 'undefined' ? undefined : referrerOf(location.search),
    })
    keyring.account(() => this.getState().currentAccount)
    onWalletOpened(() => this.loadDbData())
    AccountRefsStore.listen(() => void this.#linkReferenced())
    this.follow(AccountActions.setCurrentAccount, name => this.#identify({ currentAccount: name || undefined }))
    this.follow(AccountActions.setToken, token => this.#identify({ token: token || undefined }))
    this.follow(AccountActions.linkAccount, name => {
      assertName(name, true)
      rememberLink(name)
      this.#identify({ currentAccount: name, linkedAccounts: new Set([name]) })
    })
    this.follow(AccountActions.unlinkAccount, name => {
      assertName(name, true)
      forgetLink(name)
      const linkedAccounts = new Set(this.getState().linkedAccounts)
      linkedAccounts.delete(name)
      this.#identify({ linkedAccounts, ...(linkedAccounts.size === 0 && { currentAccount: undefined }) })
    })
  }

  /** The accounts that the open wallet's database names. */
  async loadDbData(): Promise<void> {
    const records = await iDB.load_data('linked_accounts')
    // Old records name no chain.
    const present = records.filter(({ chainId }) => !chainId || chainId === iDB.chain_id)
    this.setState({ linkedAccounts: new Set(present.map(({ name }) => name)) })
    // Their names come when a node tells them; no change of wallets waits for that.
    void this.#linkReferenced()
  }

  /** For an account that has just been made. The first one becomes the current one. */
  readonly onCreateAccount = (name: string): void => {
    const linkedAccounts = new Set(this.getState().linkedAccounts)
    if (linkedAccounts.has(name)) return
    assertName(name, false)
    rememberLink(name)
    linkedAccounts.add(name)
    this.#identify({ linkedAccounts, ...(linkedAccounts.size === 1 && { currentAccount: name }) })
  }

  /** Sorted; the same list while nothing in it changes. Accounts that are still loading are missing, but for the current one. */
  readonly getMyAccounts = (): readonly string[] => {
    const { currentAccount, linkedAccounts } = this.getState()
    const known = [...linkedAccounts].filter(name => accountAuthority(ChainStore.getAccount(name), reach))
    this.#mine = reuse(this.#mine, [...new Set(currentAccount ? [...known, currentAccount] : known)].sort())
    return this.#mine
  }

  readonly getMyAuthorityForAccount = (account: Answer<ChainAccount>): AuthorityLevel | undefined =>
    accountAuthority(account, reach)

  /** Whether the user has keys of it. Undefined while nobody knows yet. */
  readonly isMyAccount = (account: Answer<ChainAccount>): boolean | undefined => {
    const level = accountAuthority(account, reach)
    return level && level !== 'none'
  }

  /** Leaves nothing of the user behind: neither keys nor records nor what the services have told. */
  readonly loginOut = (): void => {
    WalletUnlockActions.lock()
    keyring.forget()
    // A payment that waits to be confirmed is signed for already.
    TransactionConfirmActions.close()
    const { currentAccount } = this.getState()
    if (currentAccount) forgetLink(currentAccount)
    this.setState(nobody)
    storage.clear()
    queryClient.clear()
  }

  async #linkReferenced(): Promise<void> {
    const { account_refs } = AccountRefsStore.getState()
    const { linkedAccounts } = this.getState()
    if (account_refs.size === 0) return
    const names = await FetchChain('getAccountName', [...account_refs], 0)
    // A login or another wallet counts more than an answer that was late.
    const isLate = account_refs !== AccountRefsStore.getState().account_refs
    if (isLate || linkedAccounts !== this.getState().linkedAccounts) return
    this.setState({ linkedAccounts: new Set([...linkedAccounts, ...names.filter(name => name !== null)]) })
  }

  /** A session ends with its account. */
  #identify(change: Partial<State>): void {
    const before = this.getState()
    const isOther = 'currentAccount' in change && change.currentAccount !== before.currentAccount
    this.setState({ ...change, ...(isOther && { token: undefined }) })
    persist(this.getState())
  }
}

function persist({ currentAccount, token }: Readonly<State>): void {
  // A full store keeps its older records, and those of another user must not come back.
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

function rememberLink(name: string): void {
  const chainId = iDB.chain_id ?? ''
  iDB.add_to_store('linked_accounts', { name, chainId }).catch(error => {
    // It is linked already.
    if (error.name !== 'ConstraintError') console.warn(`${name} was not linked for the next start`, error)
  })
}

function forgetLink(name: string): void {
  iDB.remove_from_store('linked_accounts', name).catch(error => console.warn(`${name} is still linked`, error))
}

/** Who the user is. */
export const AccountStore = new Store()
