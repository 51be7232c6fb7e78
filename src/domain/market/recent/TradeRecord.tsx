import { useStore } from '@core/useStore'
import { AccountStore } from '@domain/user/AccountStore'
import type { ReactNode } from 'react'
import { RecentTransactions } from './RecentTransactions'

/** The orders that the user's accounts have placed, ten at first. Without a login there are none to show. */
export function TradeRecord(): ReactNode {
  const linkedAccounts = useStore(AccountStore, state => state.linkedAccounts)
  return <RecentTransactions accountsList={linkedAccounts} limit={10} />
}
