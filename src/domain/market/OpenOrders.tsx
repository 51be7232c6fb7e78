import type { Answer, ChainAccount } from '@chainlib/chain/objects'
import { useText } from '@core/i18n/useText'
import type { MarketPair } from '@domain/money/market'
import type { LimitOrder } from '@domain/money/orders/LimitOrder'
import { parseOrder } from '@domain/money/orderView'
import { Empty } from '@ui/Empty'
import { SkeletonRows } from '@ui/SkeletonRows'
import { useRowLimit } from '@ui/useRowLimit'
import { type ComponentProps, memo } from 'react'
import { OpenOrderRow } from './OpenOrderRow'
import styles from './OpenOrders.module.css'
import type { OpenOrder } from './openOrderList'
import { ordersByMarket } from './ordersByMarket'
import { useOpenOrders } from './useOpenOrders'

type ShownOrder = MarketPair & ReturnType<typeof parseOrder> & Pick<LimitOrder, 'expiration'>

interface OpenOrdersProps {
  /** Null without a login. */
  account: Answer<ChainAccount>
  /** Default: all markets. */
  market?: MarketPair
  /** Returns what the row of an order shows. */
  rowOf(order: ShownOrder): Omit<ComponentProps<typeof OpenOrderRow>, 'order'>
}

/** The user's open orders, a list for each market. */
export function OpenOrders({ account, market, rowOf }: OpenOrdersProps) {
  const text = useText()
  const orders = useOpenOrders(account, market)
  const limit = useRowLimit(orders?.length ?? 0)
  if (!orders) return <SkeletonRows />
  if (orders.length === 0) {
    return (
      <Empty>
        <p>{text('account_no_orders')}</p>
      </Empty>
    )
  }
  const markets = [...ordersByMarket(orders)]
  const shown = new Set(markets.flatMap(([, rows]) => rows).slice(0, limit))
  return markets.map(([id, rows]) => (
    <ul key={id} className={styles['market']}>
      {rows
        .filter(row => shown.has(row))
        .map(row => (
          <Row key={row.order.id} open={row} rowOf={rowOf} />
        ))}
    </ul>
  ))
}

/** Stays as it is while more rows follow it. */
const Row = memo(function Row({ open, rowOf }: { open: OpenOrder } & Pick<OpenOrdersProps, 'rowOf'>) {
  const { order, base, quote } = open
  const shown = { base, quote, expiration: order.expiration, ...parseOrder(order, { base, quote }) }
  return <OpenOrderRow order={order} {...rowOf(shown)} />
})
