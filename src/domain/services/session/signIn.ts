import { loginOut } from '@domain/accounts/loginOut'
import { lookUpAccount } from '@domain/transactions/findOnChain'
import { AccountActions } from '@domain/user/AccountActions'
import { WalletUnlockActions } from '@domain/wallet/keys/unlock'
import { validatePassword } from '@domain/wallet/WalletDb'
import { type AskCode, openSession } from './openSession'

/**
 * From an account's name and password to an open wallet with a session. One private key of the account will do as well.
 * Whom the services refuse is logged out again, and the refusal thrown.
 */
export async function signIn(
  account: string,
  password: string,
  askCode: AskCode,
): Promise<'open' | 'wrongPassword' | 'abandoned'> {
  // The check of the password finds it in the cache.
  await lookUpAccount(account)
  if (!validatePassword(password, account)) return 'wrongPassword'
  AccountActions.linkAccount(account)
  try {
    if (!(await openSession(askCode))) return 'abandoned'
  } catch (error) {
    loginOut()
    throw error
  }
  // Also answers whoever was waiting for the wallet.
  WalletUnlockActions.change()
  return 'open'
}
