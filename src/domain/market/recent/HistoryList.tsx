import type { Answer, ChainAccount } from '@chainlib/chain/objects'
import { numberText } from '@core/i18n/format'
import { Empty } from '@ui/Empty'
import { type ReactNode, useState } from 'react'
import styles from './HistoryList.module.css'
import { useText } from './text'
import { useOlderHistory } from './useOlderHistory'

interface HistoryListProps<Entry> {
  accounts: readonly Answer<ChainAccount>[]
  /** What the list shows of their histories, as far as these are known. Newest first. */
  entries: readonly Entry[]
  /** Number of entries that show at first. */
  limit: number
  /** Text of a list that has never had an entry. */
  none?: string
  /** Shows while there is nothing else to show. */
  waiting: ReactNode
  children(shown: readonly Entry[]): ReactNode
}

const MORE = 30

/** Reads the histories back until the list is full. If older operations are left out, says how far it has looked. */
export function HistoryList<Entry>({ accounts, entries, limit, none, waiting, children }: HistoryListProps<Entry>) {
  const text = useText()
  const [shown, setShown] = useState(limit)
  const isReading = useOlderHistory(accounts, entries.length <= shown)
  const searched = isReading ? undefined : searchedBack(accounts)
  const count = searched && numberText(searched, 0, 0)
  if (entries.length === 0) {
    if (isReading || accounts.some(isComing)) return waiting
    return <Empty>{count ? text('lastOperation_noneLately', { count }) : none}</Empty>
  }
  return (
    <>
      {children(entries.slice(0, shown))}
      {entries.length > shown ? (
        <button type="button" className="text-button more" onClick={() => setShown(shown + MORE)}>
          <span className="words">{text('account_more')}</span>
        </button>
      ) : (
        count && <p className={`notes ${styles['end']}`}>{text('lastOperation_older', { count })}</p>
      )}
    </>
  )
}

/** Whether the account or its history, which is read after it, is still loading. */
function isComing(account: Answer<ChainAccount>): boolean {
  return account === undefined || (account !== null && !account.history)
}

/** Returns how many of the newest operations of each account are known, in hundreds. Undefined if all are. */
function searchedBack(accounts: readonly Answer<ChainAccount>[]): number | undefined {
  const known = accounts.flatMap(account => (account?.hasOlderHistory ? [account.history?.length ?? 0] : []))
  return known.length > 0 ? Math.floor(Math.min(...known) / 100) * 100 : undefined
}
