import type { Query } from '@core/http'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { Empty } from '@ui/Empty'
import { LoadingMark } from '@ui/LoadingMark'
import { SkeletonRows } from '@ui/SkeletonRows'
import { Fragment, type ReactNode, useMemo } from 'react'
import { Outdated } from './Outdated'
import { type RecordPage, rowsOf } from './recordPage'
import { useText } from './text'
import { useRecords } from './useRecords'

interface PagedRecordListProps<Row> {
  endpoint: Endpoint<RecordPage<Row>>
  /** Returns the query for a page: `{ btsAccount, pageNum: page, pageSize: PAGE_SIZE }`. */
  query(page: number): Query
  /** Returns an `<li>`, or null to hide the record. */
  row(record: Row): ReactNode
  /** Returns the number of a record, or '' if it has none. Each number is listed once. */
  numberOf?: ((record: Row) => string) | undefined
  /** Says that there are none. Default: a general line; null: an empty list shows nothing. */
  emptyText?: string | null
}

/** A ledger of the services, ten records at a time. */
export function PagedRecordList<Row>({ endpoint, query, row, numberOf, emptyText }: PagedRecordListProps<Row>) {
  const text = useText()
  const { pages, total, hasMore, loading, failed, outcome, reload, loadMore } = useRecords(endpoint, query)
  // Rendered again for a new page only, not when its request starts.
  const rows = useMemo(
    () =>
      pages &&
      // biome-ignore lint/suspicious/noArrayIndexKey: most records have no number, and new ones are added at the end
      rowsOf(pages, numberOf).map((record, index) => <Fragment key={index}>{row(record)}</Fragment>),
    [pages, numberOf, row],
  )
  return (
    <>
      {!failed && <Outdated flush data={pages} {...{ outcome, loading, reload }} />}
      {rows && <ul>{rows}</ul>}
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
