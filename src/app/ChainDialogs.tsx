import { UnlockWallet } from '@domain/services/session/UnlockWallet'
import { TransactionConfirm } from '@domain/transactions/TransactionConfirm'

/** The dialogs that stand between a wish and the chain. They open by themselves. */
export default function ChainDialogs() {
  return (
    <>
      <TransactionConfirm />
      <UnlockWallet />
    </>
  )
}
