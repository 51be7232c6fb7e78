import { UnlockWallet } from '@domain/services/session/UnlockWallet'
import { TransactionConfirm } from '@domain/transactions/TransactionConfirm'
import { TransactionConfirmActions } from '@domain/transactions/TransactionConfirmActions'
import { WalletUnlockActions } from '@domain/wallet/keys/unlock'
import { DialogBoundary } from './DialogBoundary'

/** The dialogs that stand between a wish and the chain. They open by themselves. */
export default function ChainDialogs() {
  return (
    <>
      <DialogBoundary onFailed={TransactionConfirmActions.close}>
        <TransactionConfirm />
      </DialogBoundary>
      <DialogBoundary onFailed={WalletUnlockActions.cancel}>
        <UnlockWallet />
      </DialogBoundary>
    </>
  )
}
