import type { ChainAccount } from '@chainlib/chain/objects'
import { loginOut } from '@domain/accounts/loginOut'
import { signersOf } from '@domain/wallet/keys/accountKeys'
import { PrivateKeyStore } from '@domain/wallet/keys/PrivateKeyStore'
import { WalletDb } from '@domain/wallet/WalletDb'
import { SessionStore } from './SessionStore'

/** Whether the open wallet stores keys that sign for the account. */
export function isInWallet(account: ChainAccount): boolean {
  const { keys } = PrivateKeyStore.getState()
  return signersOf(account).some(key => keys.has(key))
}

/**
 * After the user has closed the code dialog of the current account. Its session ends. The account is logged out too, unless
 * the open wallet holds its keys: that user needs no services to reach the account. Returns whether it stays.
 */
export function endSession(account: ChainAccount): boolean {
  SessionStore.hold(undefined)
  if (isInWallet(account)) {
    SessionStore.decline(account.name)
    return true
  }
  loginOut()
  // The owner of a local wallet has more to do here than to log in again.
  if (!WalletDb.getState().wallet) void SessionStore.askLogin()
  return false
}
