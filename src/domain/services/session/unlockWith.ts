import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { lookUpAccount } from '@domain/transactions/findOnChain'
import { AccountStore } from '@domain/user/AccountStore'
import { matchKeys } from '@domain/wallet/keys/accountKeys'
import { keyring, type OpenKeys, type UnlockNeed } from '@domain/wallet/keys/keyring'
import { currentNeed, openersOf, validatePassword, WalletUnlockActions } from '@domain/wallet/keys/unlock'
import { notifyError } from '@ui/messages/notifyError'
import { holdsMemoKey } from '../requests/secureRequest'
import { endSession } from './endSession'
import { LoginRefusedError, logIn } from './login'
import { SessionStore } from './SessionStore'

export class WrongPasswordError extends UserError {}

/**
 * Opens the needed keys with a password, and a session with those of the current account. Throws a `WrongPasswordError` if it opens
 * nothing. `dismissed` aborts when the dialog closes; nothing changes after that.
 */
export async function unlockWith(password: string, need: UnlockNeed, dismissed: AbortSignal): Promise<void> {
  const { account, wallet } = openersOf(need)
  if (account) {
    // Loads it into the cache, where the check of the password reads it.
    await lookUpAccount(account).catch(error => {
      if (!wallet && !dismissed.aborted) throw error
    })
  }
  if (dismissed.aborted) return
  const keys = validatePassword(password, currentNeed(need))
  if (!keys && isPasswordOfUser(password)) throw new UserError(text('wallet.other_key'))
  if (!keys) throw new WrongPasswordError(text('wallet_passworkErrMsg'))
  if (await openSession(keys, dismissed)) WalletUnlockActions.change(keys)
}

/** Whether it is the current account's password. The needed key may be another: some memo keys do not follow from it. */
function isPasswordOfUser(password: string): boolean {
  const { currentAccount } = AccountStore.getState()
  const account = currentAccount && ChainStore.getAccount(currentAccount)
  return account ? matchKeys(account, password).size > 0 : false
}

/**
 * Logs in with the keys, and returns whether they may be used: also if the services refuse, because the chain works
 * without them.
 */
async function openSession(keys: OpenKeys, dismissed: AbortSignal): Promise<boolean> {
  const { currentAccount } = AccountStore.getState()
  const account = currentAccount && ChainStore.getAccount(currentAccount)
  if (!account || SessionStore.isDeclined || (SessionStore.isHeld && holdsMemoKey(account))) return true
  try {
    const end = await logIn(account, keyring.finder(keys), { dismissed })
    if (end.kind === 'ended') return false
    if (end.kind === 'declined') return endSession(account)
    if (end.token) SessionStore.set(end.token)
  } catch (error) {
    if (!(error instanceof LoginRefusedError)) throw error
    notifyError(error)
  }
  return true
}
