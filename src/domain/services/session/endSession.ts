import type { ChainAccount } from '@chainlib/chain/objects'
import { isOfWallet } from '@domain/accounts/myAccounts'
import { loginOut } from '@domain/accounts/userEvents'
import { WalletDb } from '@domain/wallet/WalletDb'
import { SessionStore } from './SessionStore'

/**
 * Ends the session after the user has closed the code dialog of the current account. Logs the account out too, unless
 * the open wallet has its keys: that user can use the account without the services. Returns whether the account stays.
 */
export function endSession(account: ChainAccount): boolean {
  SessionStore.set(undefined)
  if (isOfWallet(account) === true) {
    SessionStore.decline(account.name)
    return true
  }
  loginOut()
  // With a local wallet the user can go on without a login.
  if (!WalletDb.getState().wallet) void SessionStore.askLogin()
  return false
}
