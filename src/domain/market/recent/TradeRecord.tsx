import { useStore } from '@core/useStore'
import { useMyAccounts } from '@domain/accounts/useMyAccounts'
import { AccountStore } from '@domain/user/AccountStore'
import type { ReactNode } from 'react'
import { RecentTransactions } from './RecentTransactions'

/** The orders that the user's accounts have placed, ten at first. Without a login there are none to show. */
export function TradeRecord(): ReactNode {
  const isLoggedIn = useStore(AccountStore, state => state.currentAccount !== undefined)
  const accounts = useMyAccounts()
  return <RecentTransactions accountsList={isLoggedIn ? accounts : []} limit={10} />
}
