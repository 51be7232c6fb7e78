import { apiConfig } from '@core/config'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { FetchUtil } from '@domain/services/requests/FetchUtil'
import { useServiceWrite } from '@domain/services/requests/useServiceWrite'
import { Button } from '@ui/Button'
import { AlertDialog } from '@ui/dialogs/AlertDialog'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { useState } from 'react'
import * as v from 'valibot'
import { currentOrders, type FundOrder, orderName } from './fundOrder'
import { settleType } from './settleType'
import { useText } from './text'

const sellFund: Endpoint<unknown> = { path: apiConfig.FUND_SELL, data: v.unknown(), shownBy: currentOrders }

interface Props {
  order: FundOrder
  btsAccount: string
}

/** Pays an order back, after a question. Disabled if that is possible only at the end of its term. */
export function RedeemButton({ order, btsAccount }: Props) {
  const text = useText()
  const [isAsking, setAsking] = useState(false)
  // The service takes this change as a GET.
  const redemption = useServiceWrite(sellFund, { call: FetchUtil.get, subject: order.buyId })
  const { ends } = settleType(order.settleType)
  if (ends && order.sellFlag !== 'Y') {
    return <Button disabled>{text('webapp.home.newComer.miningOrder.maturityRedemption')}</Button>
  }
  const label = text(
    ends ? 'webapp.home.newComer.miningOrder.earlyRedemption' : 'webapp.home.newComer.miningOrder.redemption',
  )
  const redeem = async () => {
    setAsking(false)
    const outcome = await redemption.send(
      { btsAccount, buyId: order.buyId },
      { moves: `${label}: ${orderName(order)}` },
    )
    if (outcome.kind !== 'done') return
    const message = text('webapp.home.newComer.miningOrder.redeemed')
    // Short, because it covers the tabs.
    NotificationActions.success({ message, detail: orderName(order), autoDismiss: 3 })
  }
  return (
    <>
      <Button busy={redemption.busy} onClick={() => setAsking(true)}>
        {label}
      </Button>
      <AlertDialog
        open={isAsking}
        title={text('webapp.home.newComer.miningOrder.redeemQuestion')}
        action={[
          { label: text('btn_ok'), run: redeem },
          { label: text('btn_cancel'), run: () => setAsking(false) },
        ]}
      >
        <p>{orderName(order)}</p>
      </AlertDialog>
    </>
  )
}
