import { memoKeyOf } from '@domain/transactions/encodeMemo'
import { findAccount } from '@domain/transactions/findOnChain'
import { AccountStore } from '@domain/user/AccountStore'
import { requestUnlock } from '@domain/wallet/keys/unlock'
import { SessionStore } from './SessionStore'

/** Asks for the memo key of the current account, by which the services know it. Without an account, asks for a login. */
export async function unlockForServices(): Promise<boolean> {
  const { currentAccount } = AccountStore.getState()
  if (!currentAccount) return SessionStore.askLogin()
  const key = memoKeyOf(await findAccount(currentAccount))
  // Without one the request itself says what is missing.
  return !key || requestUnlock([key])
}
