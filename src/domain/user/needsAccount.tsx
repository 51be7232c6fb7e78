import type { ComponentType } from 'react'
import { useLocation } from 'react-router'
import { useRequiredAccount } from './useRequiredAccount'

/** Wraps a screen that needs an account. Without one the login opens first, and leads back. */
export function needsAccount(Screen: ComponentType<{ account: string }>): ComponentType {
  return () => {
    const account = useRequiredAccount(useLocation().pathname)
    return account && <Screen account={account} />
  }
}
