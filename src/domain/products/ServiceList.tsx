import type { ServiceRead } from '@domain/services/requests/useServiceRead'
import { Empty } from '@ui/Empty'
import { LoadAgain } from '@ui/LoadAgain'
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
  if (outcome && !data) return <LoadAgain onRetry={reload} />
  if (!data?.length) return emptyText === null ? null : <Empty>{emptyText}</Empty>
  return <ul>{data.map(children)}</ul>
}
