import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { isOperation } from '@chainlib/chain/isOperation'
import { defaultFeeAsset } from '@core/config'
import type { Asset } from '@domain/money/Asset'
import { getAssetName } from '@domain/money/assetName'
import { trimmedAmount } from '@domain/money/formatNumber'
import { inFiveYears, type LimitOrderCreate } from '@domain/money/orders/LimitOrderCreate'
import { findAsset, findKnown, findObject } from '@domain/transactions/findOnChain'
import { type AbortState, FinalError, type NewOperation, type Outcome } from '@domain/transactions/operations'
import { type SendOptions, sendOperations } from '@domain/transactions/sendOperations'
import { tellMore } from '@domain/transactions/sent/tellResult'
import { AccountStore } from '@domain/user/AccountStore'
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

export async function cancelLimitOrder(accountID: string, orderID: string, signal?: AbortState): Promise<Outcome> {
  let order = (await openOrderText(orderID)) ?? orderID
  let left: unknown
  const fee = { amount: 0, asset_id: defaultFeeAsset[0] }
  const cancelling: NewOperation = ['limit_order_cancel', { fee, fee_paying_account: accountID, order: orderID }]
  const outcome = await sendOperations([cancelling], {
    signal,
    appendParams: { type: 'summary', text: text('transaction.cancel_order', { order }) },
    result: () => text('transaction.order_cancelled', { order }),
    beforeSending: async () => {
      const open = await findObject(orderID)
      if (!open) throw new FinalError(text('transaction.order_ended'))
      // A part of it may have been filled since the tap. The user must not place that part again.
      order = (await openOrderText(orderID)) ?? order
      left = open['for_sale']
    },
  })
  if (outcome === 'included') tellReturned(accountID, orderID, { order, left }).catch(console.warn)
  return outcome
}

/**
 * Says how much of a cancelled order has come back, if a part was filled after the last check: the notice of the cancellation names all
 * that was `left` then.
 */
async function tellReturned(
  account: string,
  id: string,
  { order, left }: { order: string; left: unknown },
): Promise<void> {
  const isSameUser = AccountStore.watchUser()
  const returned = await findKnown(() => {
    const history = ChainStore.getAccount(account)?.history
    const result = history?.find(({ op }) => isOperation(op, 'limit_order_cancel') && op[1].order === id)?.result
    return result?.[0] === 2 ? result[1] : undefined
  })
  if (String(returned.amount) === String(left)) return
  const asset = await findAsset(returned.asset_id)
  const amount = `${trimmedAmount(returned.amount, asset)} ${getAssetName(asset)}`
  if (isSameUser()) tellMore(text('transaction.order_returned', { order, amount }))
}

/** Returns the operation that places an order. It expires in five years: orders stand until they are filled or cancelled. */
function placing(order: LimitOrderCreate): NewOperation {
  return ['limit_order_create', { ...order.toObject(), expiration: inFiveYears() }]
}

async function placedText({ amount_for_sale, min_to_receive }: LimitOrderCreate, side?: 'buy' | 'sell') {
  return text('transaction.order_placed', { order: await orderText(side, amount_for_sale, min_to_receive) })
}
