import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { lookUpAccount } from '@domain/transactions/findOnChain'
import { AccountStore } from '@domain/user/AccountStore'
import { keyring } from '@domain/wallet/keys/keyring'
import { unlockWith, WalletUnlockActions, WalletUnlockStore } from '@domain/wallet/keys/unlock'
import { type AskCode, openSession } from './openSession'

/**
 * What the unlock dialog does with a password. Answers false when the user was logged out on the way.
 * `dismissed`: from then on the keys and the requests are no longer this dialog's.
 */
export async function openWith(secret: string, askCode: AskCode, dismissed: AbortSignal): Promise<boolean> {
  const { currentAccount } = AccountStore.getState()
  // The check of the password finds it in the cache.
  if (currentAccount && WalletUnlockStore.getState().need === 'account') await lookUpAccount(currentAccount)
  if (dismissed.aborted) return true

  const opened = unlockWith(secret)
  if (!opened) throw new UserError(text('wallet_passworkErrMsg'))
  try {
    // The local wallet alone has no session.
    if (opened === 'account' && !(await openSession(askCode))) return false
  } catch (error) {
    if (!dismissed.aborted) keyring.takeBack()
    throw error
  }
  if (!dismissed.aborted) WalletUnlockActions.change()
  return true
}
