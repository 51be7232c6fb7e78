import type { Answer, ChainAccount } from '@chainlib/chain/objects'
import { trade } from '@core/i18n/texts/trade'
import { textsOf } from '@core/i18n/textsOf'
import type { MarketPair } from '@domain/money/market'
import { Empty } from '@ui/Empty'
import { SkeletonRows } from '@ui/SkeletonRows'
import type { ReactNode } from 'react'
import type { OpenOrder } from './openOrders'
import { useOpenOrders } from './useOpenOrders'

const { useText } = textsOf(trade)

interface OpenOrderListProps {
  account: Answer<ChainAccount>
  /** Default: all markets. */
  market?: MarketPair
  /** Renders the orders, of which there is at least one. */
  children(orders: readonly OpenOrder[]): ReactNode
}

/** The open orders of an account, or that they are loading, or that there are none. */
export function OpenOrderList({ account, market, children }: OpenOrderListProps): ReactNode {
  const text = useText()
  const orders = useOpenOrders(account, market)
  if (!orders) return <SkeletonRows />
  if (orders.length > 0) return children(orders)
  return (
    <Empty>
      <p>{text('account_no_orders')}</p>
    </Empty>
  )
}
