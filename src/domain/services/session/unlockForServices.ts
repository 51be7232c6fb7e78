import { memoKeyOf } from '@domain/transactions/encodeMemo'
import { findAccount } from '@domain/transactions/findOnChain'
import { AccountStore } from '@domain/user/AccountStore'
import { requestUnlock } from '@domain/wallet/keys/unlock'
import { SessionStore } from './SessionStore'

/** Requests the memo key of the current account, which the services check. Without an account, requests a login. */
export async function unlockForServices(): Promise<boolean> {
  const { currentAccount } = AccountStore.getState()
  if (!currentAccount) return SessionStore.askLogin()
  const isSameUser = AccountStore.watchUser()
  const key = memoKeyOf(await findAccount(currentAccount))
  if (!isSameUser()) return false
  // Without a memo key the request itself fails with a message.
  return !key || requestUnlock([key])
}
