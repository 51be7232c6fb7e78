import { supportChat } from '@core/config'
import { BlockchainStore } from '@domain/node/BlockchainStore'
import { reconnect } from '@domain/node/connection'
import { openLastWallet } from '@domain/node/openUserWallet'
import { Confirm } from '@ui/dialogs/Confirm'
import { Loading } from '@ui/Loading'
import { Toaster } from '@ui/messages/Toaster'
import { useEffect } from 'react'
import { Outlet } from 'react-router'
import { Demo } from './Demo'
import { DialogBoundary } from './DialogBoundary'
import { FooterBar } from './FooterBar'
import { isInSync } from './isInSync'
import { NavigationBar } from './NavigationBar'
import { PaymentDialogs } from './PaymentDialogs'
import { SupportChat } from './SupportChat'
import { useIsComing } from './useIsComing'
import { VersionDialog } from './VersionDialog'

/** The current screen with its bars, and the dialogs that any screen may need, which open by themselves. */
export function Frame() {
  const isComing = useIsComing()
  useEffect(() => {
    if (!isInSync()) void reconnect()
    if (BlockchainStore.getState().phase !== 'ready') void openLastWallet()
  }, [])
  return (
    <>
      <NavigationBar />
      {isComing && <Loading />}
      {/* Hidden, not unmounted: the user may go back before the next screen has loaded, and keeps what was typed. */}
      <div className="place" hidden={isComing}>
        <Outlet />
      </div>
      {supportChat && <SupportChat address={supportChat} />}
      <Toaster />
      <DialogBoundary>
        <VersionDialog />
      </DialogBoundary>
      <DialogBoundary>
        <Confirm />
      </DialogBoundary>
      <PaymentDialogs />
      <Demo />
      <FooterBar />
    </>
  )
}
