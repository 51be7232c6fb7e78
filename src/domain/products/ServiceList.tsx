import { ReadAgain } from '@domain/services/requests/ReadAgain'
import type { ServiceRead } from '@domain/services/requests/useServiceRead'
import { Empty } from '@ui/Empty'
import type { ReactNode } from 'react'
import { RowsLoading } from './RowsLoading'

interface ServiceListProps<Entry> {
  read: ServiceRead<readonly Entry[]>
  /** Says that there are none. Default: a general line; null: an empty list shows nothing. */
  emptyText?: string | null
  /** Returns an entry as an `<li>`. */
  children(entry: Entry): ReactNode
}

/** The products or orders that a read returns, and what stands in their place while there are none. */
export function ServiceList<Entry>({
  read: { data, outcome, loading, reload },
  emptyText,
  children,
}: ServiceListProps<Entry>) {
  if (loading) return <RowsLoading />
  if (outcome && !data) return <ReadAgain outcome={outcome} reload={reload} />
  if (!data?.length) return emptyText === null ? null : <Empty>{emptyText}</Empty>
  return <ul>{data.map(children)}</ul>
}
