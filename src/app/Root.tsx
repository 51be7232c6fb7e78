import { supportChat } from '@core/config'
import { IntlStore } from '@core/i18n/IntlStore'
import { locales } from '@core/i18n/locales'
import { useStore } from '@core/useStore'
import { Toaster } from '@ui/Toaster'
import { Outlet } from 'react-router'
import { SupportChat } from './SupportChat'

/** The frame around every screen. */
export function Root() {
  const locale = useStore(IntlStore, state => state.currentLocale)
  return (
    <div className="app" lang={locales[locale].tag}>
      <Outlet />
      {supportChat && <SupportChat address={supportChat} />}
      <Toaster />
    </div>
  )
}
