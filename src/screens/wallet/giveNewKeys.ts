import { keepInWallet, losesKeys } from '@domain/accounts/password/keepInWallet'
import { passwordChanged } from '@domain/accounts/userEvents'
import { changePassword } from '@domain/transactions/changePassword'
import { findAccount } from '@domain/transactions/findOnChain'
import type { AbortState } from '@domain/transactions/operations'
import { sendOperations } from '@domain/transactions/sendOperations'
import { WalletUnlockActions } from '@domain/wallet/keys/unlock'
import { openWalletName } from '@domain/wallet/WalletDb'
import { askUser, tellUser } from '@ui/dialogs/askUser'
import { text } from './text'

/** The keys of the old password are locked this long after the confirm dialog has opened. */
const LOCK_AFTER = 3000

function lock() {
  WalletUnlockActions.lock()
}

/**
 * Gives an account the keys of a new password, and tells the user what that changes. The open wallet gets them first, if it has
 * keys of the account. `openBackup` is called if the user wants to replace the earlier backups, which are void then.
 */
export async function giveNewKeys(
  name: string,
  password: string,
  signal: AbortState,
  openBackup: () => void,
): Promise<void> {
  try {
    const account = await findAccount(name)
    const wallet = losesKeys(account) && (await keepInWallet(account, password)) ? openWalletName() : undefined
    const outcome = await sendOperations([['account_update', changePassword(account, password)]], {
      onConfirming: () => void setTimeout(lock, LOCK_AFTER),
      keepsKeys: true,
      appendParams: { type: 'summary', text: text('keys.new_password_for', { account: name }) },
      // Also shows after a restart, without the dialogs below.
      result: wallet
        ? text('keys.password_back_up', { account: name, page: text('wallet.and_backup') })
        : text('keys.password_changed', { account: name }),
      signal,
    })
    if (outcome !== 'included') return
    passwordChanged(name)
    tell(text('keys.lock_notice'), text('keys.write_down'), async () => {
      const title = text('keys.unlock_notice')
      if (!wallet) return tell(title, text('keys.old_void', { account: name }))
      // The wallet keeps its own password, and opens the new keys with it.
      const change = text('keys.old_void_but', { account: name, wallet })
      if (await askUser(title, `${change} ${text('keys.new_backup')}`)) openBackup()
    })
  } catch (error) {
    lock()
    throw error
  }
}

function tell(title: string, message: string, then?: () => void) {
  tellUser(title, message, { onOK: then, height: 1 })
}
