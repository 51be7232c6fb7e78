import type { Query } from '@core/http'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { Empty } from '@ui/Empty'
import { LoadingMark } from '@ui/LoadingMark'
import { SkeletonRows } from '@ui/SkeletonRows'
import { Children, type ReactNode, useMemo } from 'react'
import type { RecordPage } from './recordPage'
import { useText } from './text'
import { useRecords } from './useRecords'

interface RowsProps<Row> {
  list: readonly Row[]
  /** Returns an `<li>`, or null to hide the record. */
  row(record: Row): ReactNode
}

interface PagedRecordListProps<Row> extends Pick<RowsProps<Row>, 'row'> {
  endpoint: Endpoint<RecordPage<Row>>
  /** Returns the query for a page: `{ btsAccount, pageNum: page, pageSize: PAGE_SIZE }`. */
  query(page: number): Query
  /** Says that there are none. Default: a general line; null: an empty list shows nothing. */
  emptyText?: string | null
}

/** A ledger of the services, ten records at a time. */
export function PagedRecordList<Row>({ endpoint, query, row, emptyText }: PagedRecordListProps<Row>) {
  const text = useText()
  const { pages, total, hasMore, loading, failed, outcome, loadMore } = useRecords(endpoint, query)
  return (
    <>
      {pages && (
        <ul>
          {pages.map(({ pageNum, list }) => (
            <Rows key={pageNum} list={list} row={row} />
          ))}
        </ul>
      )}
      {total === 0 && emptyText !== null && <Empty>{emptyText}</Empty>}
      {failed && <ReadAgain outcome={outcome} reload={loadMore} />}
      {loading && !pages && <SkeletonRows row="record" />}
      {hasMore && !failed && (
        <button type="button" className="text-button more" aria-busy={loading} onClick={loadMore}>
          {text('webapp.account.income.getmore')}
          {loading && <LoadingMark />}
        </button>
      )}
    </>
  )
}

/** The rows of one page. They stay as they are while others load. */
function Rows<Row>({ list, row }: RowsProps<Row>) {
  // Gives them their places as keys.
  return useMemo(() => Children.toArray(list.map(record => row(record))), [list, row])
}
