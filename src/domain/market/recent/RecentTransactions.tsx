import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { Answer, ChainAccount } from '@chainlib/chain/objects'
import { useAnswers } from '@domain/live/useChainObject'
import { SkeletonRows } from '@ui/SkeletonRows'
import { type ReactNode, useMemo } from 'react'
import { HistoryList } from './HistoryList'
import { Operation } from './Operation'
import { OperationLoading } from './OperationLoading'
import { placedOrders } from './placedOrders'
import styles from './RecentTransactions.module.css'
import { useText } from './text'

interface Props {
  /** Names or ids of the accounts. */
  accountsList: Iterable<string>
  /** Number of orders that show at first. */
  limit?: number
}

/** The orders as these accounts have placed them, the newest first. What became of each one is not known here. */
export function RecentTransactions({ accountsList, limit = 20 }: Props): ReactNode {
  const text = useText()
  const accounts = useAnswers([...accountsList], readAccount)
  const orders = useMemo(() => placedOrders(accounts), [accounts])
  // An empty list needs no explanation.
  const note = <p className={`notes ${styles['note']}`}>{text('lastOperation_asPlaced')}</p>
  return (
    <HistoryList
      accounts={accounts}
      entries={orders}
      limit={limit}
      none={text('lastOperation_none')}
      waiting={
        <>
          {note}
          <SkeletonRows rows={5} row={<OperationLoading />} />
        </>
      }
    >
      {shown => (
        <>
          {note}
          <ul>
            {shown.map(order => (
              <Operation order={order} withAccount={accounts.length > 1} key={order.id} />
            ))}
          </ul>
        </>
      )}
    </HistoryList>
  )
}

function readAccount(nameOrId: string): Answer<ChainAccount> {
  return ChainStore.getAccount(nameOrId)
}
