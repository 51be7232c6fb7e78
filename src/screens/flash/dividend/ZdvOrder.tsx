import { Outdated } from '@domain/products/Outdated'
import { ServiceAmount } from '@domain/products/ServiceAmount'
import { ServiceList } from '@domain/products/ServiceList'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { SafeHtml } from '@ui/messages/SafeHtml'
import { OrderCard } from '@ui/OrderCard'
import { Screen } from '@ui/Screen'
import { SwipeTabs } from '@ui/SwipeTabs'
import { CircleQuestionMark } from 'lucide-react'
import { useState } from 'react'
import { markup, useText } from '../text'
import { type OrderCells, runningCells, runningOrders, settledCells, settledOrders } from './dividendOrder'
import styles from './ZdvOrder.module.css'

/** The user's orders of dividend products: those that are running, and those that have been paid back. */
export default function ZdvOrder({ account: btsAccount }: { account: string }) {
  const text = useText()
  const [open, setOpen] = useState(0)
  const running = useServiceRead(runningOrders, { btsAccount })
  const settled = useServiceRead(settledOrders, { btsAccount })
  const [read, cellsOf] = open === 0 ? [running, runningCells] : [settled, settledCells]
  return (
    <Screen flush>
      <details className={styles['rules']}>
        <summary>
          <CircleQuestionMark className="icon" />
          {text('webapp.zdvDividend.rules')}
        </summary>
        <div className="notes">
          <SafeHtml html={markup('webapp.zdvDividend.rules1')} />
        </div>
      </details>
      <SwipeTabs
        tabs={[text('webapp.home.newComer.miningOrder.now'), text('webapp.home.newComer.miningOrder.history')]}
        open={open}
        onOpen={setOpen}
      >
        <Outdated flush {...read} />
        <ServiceList read={read}>{order => <OrderRow key={order.orderId} cells={cellsOf(order)} />}</ServiceList>
      </SwipeTabs>
    </Screen>
  )
}

function OrderRow({ cells: { lead, entries, state } }: { cells: OrderCells }) {
  return (
    <OrderCard
      label={lead.label}
      figure={<ServiceAmount size="large" amount={lead.value} />}
      end={<span>{state}</span>}
      entries={entries.map(({ label, value, isAmount }) => ({
        label,
        value: isAmount ? <ServiceAmount amount={value} /> : value,
      }))}
    />
  )
}
