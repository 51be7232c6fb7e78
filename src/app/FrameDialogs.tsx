import { useStore } from '@core/useStore'
import { AccountChoiceDialog } from '@domain/accounts/AccountChoiceDialog'
import { AccountChoiceStore } from '@domain/accounts/AccountChoiceStore'
import { BlockchainStore, isConnected } from '@domain/node/BlockchainStore'
import { useUnansweredNotice } from '@domain/services/requests/useUnansweredNotice'
import { endLogin } from '@domain/services/session/login'
import { UnlockWallet } from '@domain/services/session/UnlockWallet'
import { SentStore } from '@domain/transactions/sent/SentStore'
import { useSearchNotice } from '@domain/transactions/sent/useSearchNotice'
import { TransactionConfirm } from '@domain/transactions/TransactionConfirm'
import { TransactionConfirmActions } from '@domain/transactions/TransactionConfirmActions'
import { WalletUnlockActions } from '@domain/wallet/keys/unlock'
import { Confirm } from '@ui/dialogs/Confirm'
import { useEffect } from 'react'
import { DialogBoundary } from './DialogBoundary'
import { scrollFromBeside } from './scrollFromBeside'
import { useFreshReads } from './useFreshReads'
import { useTitleFocus } from './useTitleFocus'
import { VersionDialog } from './VersionDialog'

/** The dialogs that open by themselves on any screen, and the notices about payments without a result. */
export default function FrameDialogs() {
  // Here, because the first screen does without it.
  useTitleFocus()
  useEffect(scrollFromBeside, [])
  // Also while the chain pauses: what was sent before a restart can still be carried out.
  const hasNode = useStore(BlockchainStore, ({ phase }) => isConnected(phase))
  useEffect(() => {
    if (hasNode) SentStore.resume()
  }, [hasNode])
  useFreshReads(hasNode)
  useSearchNotice()
  useUnansweredNotice()
  return (
    <>
      <DialogBoundary>
        <VersionDialog />
      </DialogBoundary>
      <DialogBoundary>
        <Confirm />
      </DialogBoundary>
      <DialogBoundary onFailed={TransactionConfirmActions.close}>
        <TransactionConfirm />
      </DialogBoundary>
      <DialogBoundary onFailed={cancelUnlocking}>
        <UnlockWallet />
      </DialogBoundary>
      <DialogBoundary onFailed={() => AccountChoiceStore.ask([])}>
        <AccountChoiceDialog />
      </DialogBoundary>
    </>
  )
}

/** Ends the login first: closing the code dialog while a login runs would log the user out. */
function cancelUnlocking(): void {
  endLogin()
  WalletUnlockActions.cancel()
}
