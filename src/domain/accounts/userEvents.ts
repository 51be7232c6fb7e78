import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { queryClient } from '@core/queryClient'
import { TransactionConfirmActions } from '@domain/transactions/TransactionConfirmActions'
import { AccountActions } from '@domain/user/AccountActions'
import { AccountStore } from '@domain/user/AccountStore'
import { keyring, type OpenKeys } from '@domain/wallet/keys/keyring'
import { WalletUnlockActions } from '@domain/wallet/keys/unlock'
import { loadWalletData, openWallet } from '@domain/wallet/openWallet'
import { iDB } from '@domain/wallet/storage/database'
import { AccountRefsStore } from './AccountRefsStore'
import { forgetLink, getAccountsOfWallet, isMyAccount, linkReferenced } from './myAccounts'
import { OwnAccountStore } from './OwnAccountStore'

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
 * | another wallet picked or restored, the open  | stays with a login or a key in  | ends with    | locked, but open    |
 * | one deleted, keys imported (`walletChanged`) | the open wallet, else that of   | its account  | after an import     |
 * |                                              | the wallet's keys; the user     |              |                     |
 * |                                              | chooses if there are several    |              |                     |
 * | change of password (`passwordChanged`)       | stays, and has a login          | stays        | locked              |
 * | end of the session (`sessionEnded`)          | stays                           | ended        | locked              |
 * | ten minutes without a request of the user    | stays                           | stays        | locked              |
 *
 * Whatever replaces an account also ends its session, locks all keys and cancels a payment that waits for a confirmation.
 * A payment that is being sent goes on.
 */

let user = AccountStore.getState().currentAccount
AccountStore.listen(({ currentAccount }) => {
  const previous = user
  user = currentAccount
  if (previous !== undefined && previous !== currentAccount) forgetPrevious()
})

function forgetPrevious(): void {
  WalletUnlockActions.lock()
  keyring.forget()
  // A transaction that was made with `keepsKeys` could still be sent.
  TransactionConfirmActions.close()
  queryClient.clear()
}

AccountStore.onSwitchedElsewhere(() => {
  // Also if there was no account here: a wallet may be open.
  forgetPrevious()
  // The other page may have switched to another wallet.
  const { chain_id } = iDB
  if (chain_id !== undefined) openWallet(chain_id).then(loadWalletData).catch(console.error)
})

/** `keys`: those of the account's own password, or the wallet that has its keys. */
export function loggedIn(account: string, keys: OpenKeys): void {
  if (keys.login) AccountActions.linkAccount(account)
  else AccountActions.setCurrentAccount(account)
  // Also answers the requests that wait for the keys.
  WalletUnlockActions.change(keys)
}

/** Requests that wait for keys go on waiting: the user may have mistyped. */
export function passwordRefused(): void {
  keyring.lock()
}

/** Logs out and removes all data of the user: open keys, stored records and replies of the services. */
export function loginOut(): void {
  const { currentAccount } = AccountStore.getState()
  if (currentAccount) forgetLink(currentAccount)
  AccountActions.forgetUser()
  // The accounts of the wallet's keys stay linked, without being logged in.
  void linkReferenced()
}

export function passwordChanged(account: string): void {
  // Another user may have logged in since.
  if (account !== AccountStore.getState().currentAccount) return
  AccountActions.setPasswordAccount(account)
  WalletUnlockActions.lock()
}

/** Others can open this account, which was just created for the user. */
export function sharedAccountFound(account: string): void {
  if (account === AccountStore.getState().currentAccount) loginOut()
}

export function sessionEnded(): void {
  AccountActions.setToken(undefined)
  keyring.lock()
}

/** How long the caller waits for the chain to name the accounts of the wallet's keys. */
const TIMEOUT_MS = 3000

/** Ends the search for the account of an earlier wallet. */
let endSearch = () => {}

/**
 * Looks for the user's account among those of the open wallet, unless the current one has a login or a key in it. If there are
 * several, the user is asked, and there is no account before the answer. Settles when that is decided, or after a timeout.
 */
export function walletChanged(): Promise<void> {
  endSearch()
  OwnAccountStore.ask([])
  return new Promise(resolve => {
    let expected = AccountStore.getState().currentAccount
    const choose = (name: string | undefined) => {
      if (name === expected) return
      expected = name
      AccountActions.setCurrentAccount(name)
    }
    const look = () => {
      // A login or a log-out has decided otherwise.
      if (AccountStore.getState().currentAccount !== expected) return endSearch()
      const found = accountsToChooseFrom()
      if (!found) return
      // Without any, the search goes on: unlocking the wallet may find more of its keys.
      if (found.length > 0) endSearch()
      else resolve()
      choose(found.length === 1 ? found[0] : undefined)
      if (found.length > 1) OwnAccountStore.ask(found)
    }
    // The search goes on: a slow node may still name the accounts.
    const timer = setTimeout(() => {
      if (expected !== undefined && isMine(expected) === false) choose(undefined)
      resolve()
    }, TIMEOUT_MS)
    const stops = [ChainStore.subscribe(look), AccountStore.listen(look), AccountRefsStore.listen(look)]
    endSearch = () => {
      clearTimeout(timer)
      for (const stop of stops) stop()
      endSearch = () => {}
      resolve()
    }
    look()
  })
}

/** Returns the current account if it can stay, else the accounts of the open wallet; undefined until that is known. */
function accountsToChooseFrom(): readonly string[] | undefined {
  const { currentAccount, passwordAccount } = AccountStore.getState()
  if (currentAccount !== undefined) {
    const stays = currentAccount === passwordAccount || isMine(currentAccount)
    if (stays !== false) return stays && [currentAccount]
  }
  return getAccountsOfWallet()
}

/** Whether the user has keys of the account; undefined while that is not known yet. */
function isMine(name: string): boolean | undefined {
  const account = ChainStore.getAccount(name)
  return account !== null && isMyAccount(account)
}
