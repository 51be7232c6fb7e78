import { useMyAccounts } from '@domain/accounts/useMyAccounts'
import type { ReactNode } from 'react'
import { RecentTransactions } from './RecentTransactions'

/** The orders that the user's accounts have placed, ten at first. */
export function TradeRecord(): ReactNode {
  return <RecentTransactions accountsList={useMyAccounts()} limit={10} />
}
