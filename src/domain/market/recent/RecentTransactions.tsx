import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { Answer, ChainAccount } from '@chainlib/chain/objects'
import { useAnswers } from '@domain/live/useChainObject'
import { Empty } from '@ui/Empty'
import { SkeletonRows } from '@ui/SkeletonRows'
import { type ReactNode, useMemo, useState } from 'react'
import { Operation } from './Operation'
import { OperationLoading } from './OperationLoading'
import { placedOrders } from './placedOrders'
import { useText } from './text'
import { useOlderHistory } from './useOlderHistory'

interface Props {
  /** Names or ids of the accounts. */
  accountsList: Iterable<string>
  /** Number of orders that show at first. */
  limit?: number
}

const MORE = 30

/** The orders that these accounts have placed, the newest first. */
export function RecentTransactions({ accountsList, limit = 20 }: Props): ReactNode {
  const text = useText()
  const accounts = useAnswers([...accountsList], readAccount)
  const orders = useMemo(() => placedOrders(accounts), [accounts])
  const [shown, setShown] = useState(limit)
  const isReading = useOlderHistory(accounts, orders.length <= shown)
  if (orders.length === 0) {
    if (isReading || accounts.some(isComing)) {
      return <SkeletonRows rows={5} row={<OperationLoading />} />
    }
    return (
      <Empty>
        <p>
          {text(accounts.some(account => account?.hasOlderHistory) ? 'lastOperation_noneLately' : 'lastOperation_none')}
        </p>
      </Empty>
    )
  }
  return (
    <>
      <ul>
        {orders.slice(0, shown).map(order => (
          <Operation order={order} key={order.id} />
        ))}
      </ul>
      {orders.length > shown && (
        <button type="button" className="text-button more" onClick={() => setShown(shown + MORE)}>
          <span className="words">{text('account_more')}</span>
        </button>
      )}
    </>
  )
}

/** Whether the account or its history, which is read after it, is still loading. */
function isComing(account: Answer<ChainAccount>): boolean {
  return account === undefined || (account !== null && !account.history)
}

function readAccount(nameOrId: string): Answer<ChainAccount> {
  return ChainStore.getAccount(nameOrId)
}
