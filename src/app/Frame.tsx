import { supportChat } from '@core/config'
import { keepWalletOpen } from '@domain/node/openUserWallet'
import { Loading } from '@ui/Loading'
import { Toaster } from '@ui/messages/Toaster'
import { useEffect } from 'react'
import { Outlet } from 'react-router'
import { Demo } from './Demo'
import { DialogLoader } from './DialogLoader'
import { FooterBar } from './FooterBar'
import { NavigationBar } from './NavigationBar'
import type { Page } from './routeObjects'
import { SupportChat } from './SupportChat'

interface FrameProps {
  page: Page
  /** The screen of `page` is still loading. */
  isComing: boolean
}

/** The current screen with its bars, and the dialogs that any screen may need, which open by themselves. */
export function Frame({ page, isComing }: FrameProps) {
  useEffect(keepWalletOpen, [])
  return (
    <>
      <NavigationBar {...page} isComing={isComing} />
      <Toaster />
      {isComing && <Loading />}
      {/* Hidden, not unmounted: the user may go back before the next screen has loaded, and keeps what was typed. */}
      <div className="place" hidden={isComing}>
        <Outlet />
      </div>
      {supportChat && <SupportChat address={supportChat} />}
      <DialogLoader />
      <Demo />
      <FooterBar pathname={page.location.pathname} />
    </>
  )
}
