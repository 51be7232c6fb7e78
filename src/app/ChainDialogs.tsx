import { endLogin } from '@domain/services/session/login'
import { UnlockWallet } from '@domain/services/session/UnlockWallet'
import { TransactionConfirm } from '@domain/transactions/TransactionConfirm'
import { TransactionConfirmActions } from '@domain/transactions/TransactionConfirmActions'
import { WalletUnlockActions } from '@domain/wallet/keys/unlock'
import { DialogBoundary } from './DialogBoundary'

/** The dialogs that payments and logins need. They open by themselves. */
export default function ChainDialogs() {
  return (
    <>
      <DialogBoundary onFailed={TransactionConfirmActions.close}>
        <TransactionConfirm />
      </DialogBoundary>
      <DialogBoundary onFailed={cancelUnlocking}>
        <UnlockWallet />
      </DialogBoundary>
    </>
  )
}

/** Ends the login first: closing the code dialog while a login runs would log the user out. */
function cancelUnlocking(): void {
  endLogin()
  WalletUnlockActions.cancel()
}
