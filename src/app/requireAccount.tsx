import { useStore } from '@core/useStore'
import { AccountStore } from '@domain/user/AccountStore'
import type { ComponentType } from 'react'
import { Navigate, useLocation } from 'react-router'

/**
 * Wraps a screen that needs an account. Without one the login replaces the page, also in the history, and leads to `returnTo`,
 * by default back to the page. Another account gives the page a fresh state.
 */
export function requireAccount(Screen: ComponentType<{ account: string }>, returnTo?: string): ComponentType {
  return () => {
    const account = useStore(AccountStore, state => state.currentAccount)
    const { pathname, search } = useLocation()
    if (account) return <Screen key={account} account={account} />
    return <Navigate to="/accountLogin" replace state={returnTo ?? pathname + search} />
  }
}
