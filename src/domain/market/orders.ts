import { defaultFeeAsset } from '@core/config'
import type { Asset } from '@domain/money/Asset'
import { inFiveYears, type LimitOrderCreate } from '@domain/money/orders/LimitOrderCreate'
import { findObject } from '@domain/transactions/findOnChain'
import { FinalError, type Leaving, type NewOperation, type Outcome } from '@domain/transactions/operations'
import { type SendOptions, sendOperations } from '@domain/transactions/sendOperations'
import { openOrderText, orderText } from './orderText'
import { text } from './placing/text'

type Checks = Pick<SendOptions, 'beforeSending' | 'signal' | 'watch'>

/** Sends a limit order. `side` tells the confirm dialog and the notice how to word it. */
export async function createLimitOrder2(
  order: LimitOrderCreate,
  side?: 'buy' | 'sell',
  checks?: Checks,
): Promise<Outcome> {
  return sendOperations([placing(order)], {
    ...checks,
    appendParams: side && { type: side },
    result: await placedText(order, side),
  })
}

/** Borrows the asset of a prediction market against collateral, and offers it. */
export async function createPredictionShort(
  order: LimitOrderCreate,
  collateral: Asset,
  checks?: Checks,
): Promise<Outcome> {
  const borrowing: NewOperation = [
    'call_order_update',
    {
      fee: order.fee,
      funding_account: order.seller,
      delta_collateral: collateral.toObject(),
      delta_debt: order.amount_for_sale.toObject(),
      extensions: undefined,
    },
  ]
  return sendOperations([borrowing, placing(order)], { ...checks, result: await placedText(order) })
}

export async function cancelLimitOrder(accountID: string, orderID: string, signal?: Leaving): Promise<Outcome> {
  let order = (await openOrderText(orderID)) ?? orderID
  const fee = { amount: 0, asset_id: defaultFeeAsset[0] }
  return sendOperations([['limit_order_cancel', { fee, fee_paying_account: accountID, order: orderID }]], {
    signal,
    appendParams: { type: 'summary', text: text('transaction.cancel_order', { order }) },
    result: () => text('transaction.order_cancelled', { order }),
    beforeSending: async () => {
      if (!(await findObject(orderID))) throw new FinalError(text('transaction.order_ended'))
      // A part of it may have been filled since the tap. The user must not place that part again.
      order = (await openOrderText(orderID)) ?? order
    },
  })
}

/** Returns the operation that places an order. It expires in five years: orders stand until they are filled or cancelled. */
function placing(order: LimitOrderCreate): NewOperation {
  return ['limit_order_create', { ...order.toObject(), expiration: inFiveYears() }]
}

async function placedText({ amount_for_sale, min_to_receive }: LimitOrderCreate, side?: 'buy' | 'sell') {
  return text('transaction.order_placed', { order: await orderText(side, amount_for_sale, min_to_receive) })
}
