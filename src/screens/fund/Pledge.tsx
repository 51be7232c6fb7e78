import { apiConfig } from '@core/config'
import { Outdated } from '@domain/products/Outdated'
import { ServiceList } from '@domain/products/ServiceList'
import type { Params } from '@domain/services/requests/direct'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { sentence } from '@domain/services/requests/sentence'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { Button } from '@ui/Button'
import { Screen } from '@ui/Screen'
import { SwipeTabs } from '@ui/SwipeTabs'
import { useState } from 'react'
import { FundOrderRow } from './FundOrderRow'
import { type FundPledge, fundPledges, orderName, pledgeState, returnState } from './fundOrder'
import { PledgeButton } from './PledgeButton'
import { type Label, useText } from './text'

interface View {
  readonly tab: Label
  readonly pledgeFlag: string
  /** Says that the list is empty. */
  readonly nothing: Label
  readonly state: typeof pledgeState
  readonly question: Label
  readonly endpoint: Endpoint<string>
  params(order: FundPledge): Params
}

const views: readonly [View, View] = [
  {
    tab: 'webapp.account.pledges',
    pledgeFlag: '01',
    nothing: 'webapp.account.noPledge',
    state: pledgeState,
    question: 'webapp.account.PledgeConfirm',
    endpoint: { path: apiConfig.applyPledge, data: sentence, shownBy: fundPledges },
    params: ({ orderNo }) => ({ orderNo }),
  },
  {
    tab: 'webapp.account.returns',
    pledgeFlag: '02',
    nothing: 'webapp.account.noReturn',
    state: returnState,
    question: 'webapp.account.ReturnConfirm',
    endpoint: { path: apiConfig.repaymentPledge, data: sentence, shownBy: fundPledges },
    params: ({ pledgeId }) => ({ fundPledgeId: pledgeId }),
  },
]

/** Orders that can be pledged to the service, and pledges that can be taken back. */
export default function Pledge({ account: btsAccount }: { account: string }) {
  const text = useText()
  const [open, setOpen] = useState<0 | 1>(0)
  const { pledgeFlag, nothing, state, question, endpoint, params } = views[open]
  const read = useServiceRead(fundPledges, { btsAccount, pledgeFlag })
  return (
    <Screen flush>
      <SwipeTabs
        tabs={views.map(({ tab }) => text(tab))}
        open={open}
        onOpen={index => (index === open ? read.reload() : setOpen(index === 0 ? 0 : 1))}
      >
        <Outdated flush {...read} />
        <ServiceList read={read} emptyText={text(nothing)}>
          {order => {
            const { label, isOpen } = state(order)
            return (
              <FundOrderRow key={`${order.orderNo} ${order.pledgeId}`} order={order}>
                {isOpen ? (
                  <PledgeButton
                    label={text(label)}
                    question={text(question)}
                    endpoint={endpoint}
                    params={{ btsAccount, ...params(order) }}
                    id={`${order.orderNo} ${order.pledgeId}`}
                    name={orderName(order)}
                  />
                ) : (
                  <Button disabled>{text(label)}</Button>
                )}
              </FundOrderRow>
            )
          }}
        </ServiceList>
      </SwipeTabs>
    </Screen>
  )
}
