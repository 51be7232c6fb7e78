import { Outdated } from '@domain/products/Outdated'
import { ServiceAmount } from '@domain/products/ServiceAmount'
import { ServiceList } from '@domain/products/ServiceList'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { Screen } from '@ui/Screen'
import { SwipeTabs } from '@ui/SwipeTabs'
import { useState } from 'react'
import { FundOrderRow } from './FundOrderRow'
import { currentOrders, pastOrders, worthOf } from './fundOrder'
import { RedeemButton } from './RedeemButton'
import { useText } from './text'

/** The user's orders of fund products: those that are running, and those that have ended. */
export default function MiningOrder({ account: btsAccount }: { account: string }) {
  const text = useText()
  const [tab, setTab] = useState(0)
  const current = useServiceRead(currentOrders, { btsAccount })
  const past = useServiceRead(pastOrders, { btsAccount })
  return (
    <Screen flush>
      <SwipeTabs
        tabs={[text('webapp.home.newComer.miningOrder.now'), text('webapp.home.newComer.miningOrder.history')]}
        open={tab}
        onOpen={setTab}
      >
        <Outdated flush {...(tab === 0 ? current : past)} />
        {tab === 0 ? (
          <ServiceList read={current} emptyText={null}>
            {order => (
              <FundOrderRow key={order.buyId} order={order}>
                <RedeemButton order={order} btsAccount={btsAccount} />
              </FundOrderRow>
            )}
          </ServiceList>
        ) : (
          <ServiceList read={past} emptyText={null}>
            {order => (
              <FundOrderRow key={order.buyId} order={order}>
                <span>
                  {text('zorbFunds.redeemed')} (
                  <ServiceAmount amount={worthOf(order)} asset={order.assetName} />)
                </span>
              </FundOrderRow>
            )}
          </ServiceList>
        )}
      </SwipeTabs>
    </Screen>
  )
}
