import type { ServiceRead } from '@domain/services/requests/useServiceRead'
import { Empty } from '@ui/Empty'
import { LoadAgain } from '@ui/LoadAgain'
import { Loading } from '@ui/Loading'
import type { ReactNode } from 'react'

interface OrderListProps<Order> {
  read: ServiceRead<readonly Order[]>
  /** Says that there is nothing. Without it, only a picture does. */
  emptyText?: string
  /** Draws an order as an `<li>`. */
  children(order: Order): ReactNode
}

/** The orders of a read, and what stands in their place while there are none. */
export function OrderList<Order>({ read: { data, loading, reload }, emptyText, children }: OrderListProps<Order>) {
  if (loading) return <Loading />
  if (!data) return <LoadAgain onRetry={reload} />
  if (data.length === 0) return <Empty>{emptyText ? <p>{emptyText}</p> : ''}</Empty>
  return <ul>{data.map(children)}</ul>
}
