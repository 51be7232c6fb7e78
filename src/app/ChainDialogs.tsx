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

/** The login ends first: a code dialog that is closed without its end logs out. */
function cancelUnlocking(): void {
  endLogin()
  WalletUnlockActions.cancel()
}
