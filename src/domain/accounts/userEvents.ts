import { keepLatestPayment } from '@core/latestPayment'
import { queryClient } from '@core/queryClient'
import { findKnown } from '@domain/transactions/findOnChain'
import type { AbortState } from '@domain/transactions/operations'
import { TransactionConfirmActions } from '@domain/transactions/TransactionConfirmActions'
import { AccountActions } from '@domain/user/AccountActions'
import { AccountStore } from '@domain/user/AccountStore'
import { keyring, type OpenKeys } from '@domain/wallet/keys/keyring'
import { WalletUnlockActions } from '@domain/wallet/keys/unlock'
import { loadWalletData, onWalletOpened, openWallet } from '@domain/wallet/openWallet'
import { iDB } from '@domain/wallet/storage/database'
import { rememberOpened } from '@domain/wallet/storage/openDatabase'
import { AccountChoiceStore } from './AccountChoiceStore'
import { chooseAccount } from './chooseAccount'
import {
  forgetLinked,
  forgetLoggedOut,
  pendingLogOuts,
  readLinked,
  readUndated,
  rememberLinked,
  updateLinked,
} from './linkedAccounts'
import { getAccountsOfWallet } from './myAccounts'
import { sharedAccounts } from './newAccounts'

/*
 * Who the user is: what each event does to the current account, its session at the services and the open keys.
 *
 * | event                                        | current account                 | session      | keys                |
 * | -------------------------------------------- | ------------------------------- | ------------ | ------------------- |
 * | login (`loggedIn`)                           | that of the password            | new          | those of the login  |
 * | wrong password on the login screen           | stays                           | stays        | locked              |
 * | (`passwordRefused`)                          |                                 |              |                     |
 * | log-out, also by closing the code dialog of  | none                            | ended        | locked              |
 * | a login (`loginOut`)                         |                                 |              |                     |
 * | others can open a new account                | none                            | ended        | locked              |
 * | (`sharedAccountFound`)                       |                                 |              |                     |
 * | login or log-out in another page             | as in that page                 | as there     | locked              |
 * | another wallet picked or restored            | stays with a login or a key in  | ends with    | locked, but open    |
 * | (`walletPicked`), the open one deleted, keys | the open wallet, else the one   | its account  | after an import     |
 * | imported (`walletChanged`)                   | that the user has used last     |              |                     |
 * |                                              | with it, else none              |              |                     |
 * | the open wallet picked again                 | stays until the user picks      | stays        | stay                |
 * | (`openWalletPicked`)                         | another; without one, as above  |              |                     |
 * | the user names theirs among the others that  | the named one                   | none         | stay                |
 * | the wallet's keys open (`accountNamed`)      |                                 |              |                     |
 * | new account with keys of the wallet          | the new one if there was none   | stays        | stay                |
 * | (`accountCreated`)                           |                                 |              |                     |
 * | change of password (`passwordChanged`)       | stays, and has a login          | stays        | locked              |
 * | end of the session (`renewSession`)          | stays                           | ended        | locked              |
 * | ten minutes without a request of the user    | stays                           | stays        | locked              |
 *
 * Whatever replaces an account also ends its session, locks all keys and cancels a payment that waits for a confirmation.
 * A payment that is being sent goes on.
 */

let isFollowing = false

/**
 * From now on, does what the table says when another account takes the place of the current one, or another page changes the user.
 * Also links the accounts that are stored with each wallet that opens. A repeated call changes nothing.
 */
export function followUser(): void {
  if (isFollowing) return
  isFollowing = true
  onWalletOpened(updateLinked)
  AccountStore.onReplaced(forgetPrevious)
  AccountStore.onSwitchedElsewhere(() => {
    // Also if there was no account here: a wallet may be open.
    forgetPrevious()
    // The other page may have switched to another wallet.
    const { chain_id } = iDB
    if (chain_id !== undefined) openWallet(chain_id).then(loadWalletData).catch(console.error)
  })
}

function forgetPrevious(): void {
  WalletUnlockActions.lock()
  keyring.forget()
  // A transaction that was made with `keepsKeys` could still be sent.
  TransactionConfirmActions.close()
  queryClient.clear()
}

/** `keys`: those of the account's own password, or the wallet that has its keys. */
export function loggedIn(account: string, keys: OpenKeys): void {
  if (keys.login) AccountActions.linkAccount(account)
  else AccountActions.setCurrentAccount(account)
  rememberLinked(account)
  // Also answers the requests that wait for the keys.
  WalletUnlockActions.change(keys)
}

/** The user has said which account of the wallet's keys is theirs. */
export function accountNamed(account: string): void {
  AccountActions.setCurrentAccount(account)
  rememberLinked(account)
}

export function accountCreated(account: string): void {
  AccountActions.addAccount(account)
  rememberLinked(account)
}

/** Requests that wait for keys go on waiting: the user may have mistyped. */
export function passwordRefused(): void {
  keyring.lock()
}

/** Logs out and removes all data of the user: open keys, stored records and replies of the services. */
export function loginOut(): void {
  const { currentAccount } = AccountStore.getState()
  if (currentAccount) forgetLoggedOut(currentAccount)
  // `forgetUser` clears local storage, but the next start needs these.
  const pending = pendingLogOuts.read()
  keepLatestPayment(AccountActions.forgetUser)
  pending.forEach(pendingLogOuts.add)
  rememberOpened()
}

export function passwordChanged(account: string): void {
  // Another user may have logged in since.
  if (account !== AccountStore.getState().currentAccount) return
  AccountActions.setPasswordAccount(account)
  WalletUnlockActions.lock()
}

/** Others can open this account, which was just created for the user. */
export function sharedAccountFound(account: string): void {
  sharedAccounts.add(account)
  forgetLinked(account)
  if (account === AccountStore.getState().currentAccount) loginOut()
}

/** Another wallet is open, or this one has other keys. Settles when `chooseAccount` does. */
export function walletChanged(): Promise<void> {
  return chooseAccount(readLinked)
}

/**
 * The same after the user has picked or restored the wallet. If an account stays that the wallet has no key of, asks whether to
 * open one of the wallet's in its place, unless the user has left the page by then.
 */
export async function walletPicked(signal?: AbortState): Promise<void> {
  const { currentAccount } = AccountStore.getState()
  await walletChanged()
  if (currentAccount === undefined || currentAccount !== AccountStore.getState().currentAccount) return
  // The caller does not wait: a login needs no answer of the chain.
  findKnown(getAccountsOfWallet)
    .then(names => {
      if (!signal?.aborted && !names.includes(currentAccount)) offerOthers(currentAccount, names)
    })
    .catch(error => console.warn('The accounts of the wallet are not known yet', error))
}

/**
 * The user has picked the wallet that is open already: asks which of its accounts to open. A current account stays until the
 * answer, and nothing is asked once the user has left the page. Throws a `UserError` if the chain does not name them in time.
 */
export async function openWalletPicked(signal?: AbortState): Promise<void> {
  const { currentAccount } = AccountStore.getState()
  if (currentAccount === undefined) return chooseAccount(readUndated)
  await walletChanged()
  const names = await findKnown(getAccountsOfWallet)
  if (!signal?.aborted) offerOthers(currentAccount, names)
}

/** Asks whether to open one of these accounts in place of the current one, unless that has changed since. */
function offerOthers(current: string, names: readonly string[]): void {
  if (current === AccountStore.getState().currentAccount) AccountChoiceStore.ask(names.filter(name => name !== current))
}
