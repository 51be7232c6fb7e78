import type { ComponentType } from 'react'
import { useLocation } from 'react-router'
import { useRequiredAccount } from './useRequiredAccount'

/** Shows the screen to a user with an account. Others log in first, and come back to it. */
export function needsAccount(Screen: ComponentType<{ account: string }>): ComponentType {
  return () => {
    const account = useRequiredAccount(useLocation().pathname)
    return account && <Screen account={account} />
  }
}
