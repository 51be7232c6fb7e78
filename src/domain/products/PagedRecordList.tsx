import type { Query } from '@core/http'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { Empty } from '@ui/Empty'
import { LoadingMark } from '@ui/LoadingMark'
import { SkeletonRows } from '@ui/SkeletonRows'
import { Fragment, type ReactNode } from 'react'
import type { RecordPage } from './recordPage'
import { useText } from './text'
import { useRecords } from './useRecords'

interface PagedRecordListProps<Row> {
  endpoint: Endpoint<RecordPage<Row>>
  /** Returns the query for a page: `{ btsAccount, pageNum: page, pageSize: PAGE_SIZE }`. */
  query(page: number): Query
  /** Returns an `<li>`, or null to hide the record. */
  row(record: Row): ReactNode
  /** Says that there are none. Default: a general line; null: an empty list shows nothing. */
  emptyText?: string | null
}

/** A ledger of the services, ten records at a time. */
export function PagedRecordList<Row>({ endpoint, query, row, emptyText }: PagedRecordListProps<Row>) {
  const text = useText()
  const { records, total, hasMore, loading, failed, outcome, loadMore } = useRecords(endpoint, query)
  return (
    <>
      {records && (
        <ul>
          {records.map(({ key, record }) => (
            <Fragment key={key}>{row(record)}</Fragment>
          ))}
        </ul>
      )}
      {total === 0 && emptyText !== null && <Empty>{emptyText}</Empty>}
      {failed && <ReadAgain outcome={outcome} reload={loadMore} />}
      {loading && !records && <SkeletonRows row="record" />}
      {hasMore && !failed && (
        <button type="button" className="text-button more" aria-busy={loading} onClick={loadMore}>
          {text('webapp.account.income.getmore')}
          {loading && <LoadingMark />}
        </button>
      )}
    </>
  )
}
