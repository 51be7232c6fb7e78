import { apiConfig } from '@core/config'
import { taskQueue } from '@core/taskQueue'
import { UserError } from '@core/UserError'
import { Asset } from '@domain/money/Asset'
import { LimitOrderCreate } from '@domain/money/orders/LimitOrderCreate'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { FetchUtil } from '@domain/services/requests/FetchUtil'
import { missingReason } from '@domain/services/requests/missingReason'
import { SessionStore } from '@domain/services/session/SessionStore'
import { findAccount, findAsset, findBalance, findKnown } from '@domain/transactions/findOnChain'
import type { Outcome, Tap } from '@domain/transactions/operations'
import { plannedOrderFee } from '@domain/transactions/plannedFee'
import { requireExisting } from '@domain/transactions/requireExisting'
import * as v from 'valibot'
import { latestTrade } from '../latestTrade'
import { isMarketReady, MarketsStore } from '../MarketsStore'
import { createLimitOrder2, createPredictionShort } from '../orders'
import { backingOf, isShort, type Order, type OrderRules, orderError, plannedOrder, sidesOf } from './orderRules'
import { text } from './text'

/** Whether an account may order in a market. */
const orderLimit: Endpoint<unknown> = { path: apiConfig.isCreateOrder, data: v.unknown() }

/** A second order would replace the confirm dialog of the first one, and its balance is what the first one leaves. */
const inTurn = taskQueue()

/**
 * Checks order limit, fee, balance, amounts and price band, in this order, then sends. Throws the first error as a `UserError`.
 * After `signal` has aborted, the user is not asked to confirm the order any more.
 */
export async function placeOrder(order: Order, rules: OrderRules, tap: Tap): Promise<Outcome> {
  if (rules.orderLimit && !(await passesOrderLimit(order, tap))) return 'cancelled'
  return inTurn(() => checkAndSend(order, rules, tap))
}

async function checkAndSend(order: Order, rules: OrderRules, tap: Tap): Promise<Outcome> {
  const { sold, soldAsset, received, receivedAsset } = sidesOf(order)
  requireExisting(sold.amount, soldAsset)
  requireExisting(received.amount, receivedAsset)

  const fee = await checkOrder(order, rules)
  if (tap.signal?.aborted) return 'cancelled'
  const placed = new LimitOrderCreate({
    for_sale: sold,
    to_receive: received,
    seller: order.account.id,
    fee: { amount: 0, asset_id: fee },
  })
  const checks = { ...tap, beforeSending: async () => void (await checkOrder(order, rules, fee)) }
  return isShort(order)
    ? createPredictionShort(placed, await collateralOf(order), checks)
    : createLimitOrder2(placed, order.side, checks)
}

/**
 * Checks the order with data that is read again each time: a login or the confirm dialog can take long. Throws its error as a
 * `UserError`. Returns the id of the asset that pays the fee; `shown` is the one that the confirm dialog has named.
 */
async function checkOrder(order: Order, rules: OrderRules, shown?: string): Promise<string> {
  const balance = await findBalance(await findAccount(order.account.id), sidesOf(order).sold.asset_id)
  const planned = plannedOrder(order, balance, shown ?? rules.feeAsset)
  const { asset_id, isCovered } = await findKnown(() => plannedOrderFee(planned))
  const isFeeCovered = isCovered && (shown === undefined || asset_id === shown)
  const state = MarketsStore.getState()
  const latestPrice = isMarketReady(state, order.pair)
    ? latestTrade(state.activeMarketHistory, order.pair)?.rate
    : undefined
  const error = orderError(order, rules, { balance, isFeeCovered, latestPrice })
  if (error) throw new UserError(error)
  return asset_id
}

/** Throws if the services refuse the order, or want a login that the user has not made. */
async function passesOrderLimit({ account, pair }: Order, { signal }: Tap): Promise<boolean> {
  const market = `${pair.quote.symbol}/${pair.base.symbol}`
  const outcome = await FetchUtil.get(orderLimit, { market, btsAccount: account.name }, { signal })
  if (outcome.kind === 'failed') throw outcome.error
  if (outcome.kind === 'cancelled') return false
  if (outcome.kind === 'session') {
    // The login screen says enough.
    if (SessionStore.getState().isLoginWanted) return false
    throw new UserError(missingReason(outcome))
  }
  // `false` refuses the order, whatever the reply's code. Any other reply lets it through.
  if (outcome.reply['data'] === false) throw new UserError(text('webapp.order.orderLimit'))
  return true
}

/** Returns the collateral: as many smallest units of the backing asset as are sold. */
async function collateralOf(order: Order): Promise<Asset> {
  const { id, precision } = await findAsset(backingOf(order))
  return new Asset({ asset_id: id, precision, amount: order.form.amount.amount })
}
