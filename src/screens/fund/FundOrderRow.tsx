import { percentText } from '@domain/money/percentText'
import { ServiceAmount } from '@domain/products/ServiceAmount'
import { OrderCard } from '@ui/OrderCard'
import type { ReactNode } from 'react'
import { type FundOrder, worthOf } from './fundOrder'
import { settleType } from './settleType'
import { useText } from './text'

interface FundOrderRowProps {
  order: Omit<FundOrder, 'buyId'>
  /** What can be done with it, or how it ended. */
  children: ReactNode
}

/** An order of a fund product. */
export function FundOrderRow({ order, children }: FundOrderRowProps) {
  const text = useText()
  const { name, rate, ends } = settleType(order.settleType)
  return (
    <OrderCard
      label={text('webapp.home.newComer.miningOrder.sumEarn')}
      figure={<ServiceAmount size="large" amount={worthOf(order)} />}
      end={children}
      entries={[
        { label: text('webapp.home.newComer.miningOrder.productName'), value: text(name) },
        {
          label: text('webapp.home.newComer.miningOrder.investAmount'),
          value: <ServiceAmount amount={order.fundUnit} />,
        },
        { label: text(rate), value: percentText(order.earnValue) },
        { label: text('webapp.home.newComer.miningOrder.investTime'), value: order.startDate },
        ...(ends ? [{ label: text('webapp.home.newComer.miningOrder.redemptionTime'), value: order.endDate }] : []),
        { label: text('webapp.home.newComer.miningOrder.orderNum'), value: order.orderNo },
      ]}
    />
  )
}
