import type { ChainAccount, ChainAsset } from '@chainlib/chain/objects'
import { CHAIN_ASSET_ID, defaultFeeAsset } from '@core/config'
import { priceOfAmounts } from '@domain/live/priceOfAmounts'
import type { Asset } from '@domain/money/Asset'
import { getAssetName } from '@domain/money/assetName'
import { trimmedAmount } from '@domain/money/formatNumber'
import type { MarketPair } from '@domain/money/market'
import { percentText } from '@domain/money/percentText'
import type { PlannedOperation } from '@domain/transactions/plannedFee'
import Big from 'big.js'
import { type OrderEntryForm, type Rate, rateOf, type Side } from './orderEntry'
import { text } from './text'

export interface Order {
  readonly account: ChainAccount
  readonly pair: MarketPair
  readonly side: Side
  readonly form: OrderEntryForm
}

/** Rules that differ between the two sets of trading screens. */
export interface OrderRules {
  /** Whether to ask the services if this account may order here. */
  readonly orderLimit: boolean
  /** The largest distance from the latest price: 0.1 is 10 %. */
  readonly priceBand?: number
  /** Id of the asset to pay the fee in, if the account can. */
  readonly feeAsset: string
  /** Returns the error of an order that sells more than the balance. */
  readonly balanceError: (order: Order) => string
}

export const dealRules: OrderRules = {
  orderLimit: true,
  priceBand: 0.1,
  feeAsset: defaultFeeAsset[0],
  balanceError: order => text('exchange.no_balance', { asset: getAssetName(sidesOf(order).soldAsset) }),
}

export const transactionRules: OrderRules = {
  orderLimit: false,
  feeAsset: CHAIN_ASSET_ID,
  balanceError: order => {
    const { sold, soldAsset } = sidesOf(order)
    const amount = `${trimmedAmount(sold.amount, soldAsset)} ${soldAsset.symbol}`
    return text('exchange.balance_needed', { amount })
  },
}

interface Sides {
  readonly sold: Asset
  readonly soldAsset: ChainAsset
  readonly received: Asset
  readonly receivedAsset: ChainAsset
}

/** Returns the amounts of an order by what the account gives and gets. */
export function sidesOf({ pair, side, form }: Order): Sides {
  return side === 'buy'
    ? { sold: form.turnover, soldAsset: pair.base, received: form.amount, receivedAsset: pair.quote }
    : { sold: form.amount, soldAsset: pair.quote, received: form.turnover, receivedAsset: pair.base }
}

/** Returns the units of the asset sold that leave the balance. Selling an asset of a prediction market issues it. */
function spentBy(order: Order): number {
  return isShort(order) ? 0 : sidesOf(order).sold.amount
}

/**
 * Returns the order for the estimate of its fee. One beyond the balance counts as one for nothing: its own error says more than
 * that of the fee.
 */
export function plannedOrder(order: Order, balance: bigint, wish: string): PlannedOperation {
  const { asset_id, amount } = sidesOf(order).sold
  const planned = { payer: order.account.id, wish }
  // A text of many digits is an infinite amount.
  if (!isShort(order)) return { ...planned, spent: [{ asset_id, amount: amount <= balance ? BigInt(amount) : 0n }] }
  const collateral = { asset_id: backingOf(order), amount: Number.isFinite(amount) ? BigInt(amount) : 0n }
  return { ...planned, spent: [collateral], first: 'call_order_update' }
}

/** Returns the id of the asset that a short takes as collateral: one smallest unit for each that it sells. */
export function backingOf({ pair }: Order): string {
  return pair.quote.bitasset?.options?.short_backing_asset ?? ''
}

/** Whether the order is a short: selling an asset of a prediction market issues it against collateral. */
export function isShort({ pair, side }: Order): boolean {
  return side === 'sell' && isPredictionMarket(pair.quote)
}

/** What the checks compare an order with. */
export interface Means {
  /** What the account holds of the asset sold, in smallest units. */
  readonly balance: bigint
  /** Whether the account can pay the fee besides the order. */
  readonly isFeeCovered: boolean
  /** Undefined in a market without a trade. */
  readonly latestPrice: Rate | undefined
}

/** Returns the error of an order as a text for the user. Undefined: it can be sent. */
export function orderError(order: Order, rules: OrderRules, means: Means): string | undefined {
  const { sold, received } = sidesOf(order)
  if (!means.isFeeCovered) return text('exchange.fee_unpayable')
  if (spentBy(order) > means.balance) return rules.balanceError(order)
  if (!sold.hasAmount() || !received.hasAmount() || !Number.isFinite(received.amount)) return text('webapp.deal.tips2')
  return rules.priceBand && means.latestPrice ? priceBandError(order, means.latestPrice, rules.priceBand) : undefined
}

/**
 * Judges the price that is signed: the ratio of the two amounts, which are whole smallest units. Of coins without decimals it can be
 * far from the typed one.
 */
function priceBandError({ form, pair }: Order, latest: Rate, priceBand: number): string | undefined {
  const signed = { turnover: BigInt(form.turnover.amount), amount: BigInt(form.amount.amount) }
  const place = placeInBand(signed, latest, priceBand)
  if (place === 'inside') return undefined
  const diff = percentText(priceBand)
  const typed = rateOf(form.price, pair)
  if (typed && placeInBand(typed, latest, priceBand) === 'inside') {
    const price = `${priceOfAmounts(form.turnover, form.amount, 0)} ${getAssetName(pair.base)}`
    return text('exchange.rounded_price', { price, diff })
  }
  return text(place === 'below' ? 'exchange.confirm_buy' : 'exchange.confirm_sell', { diff })
}

/** A price on the edge of the band is outside. */
function placeInBand(price: Rate, latest: Rate, priceBand: number): 'inside' | 'below' | 'above' {
  // Both prices with the same denominator, because a quotient of tiny ones would be rounded.
  const own = price.turnover * latest.amount
  const middle = new Big(latest.turnover * price.amount)
  const distance = middle.times(priceBand)
  if (middle.minus(distance).gte(own)) return 'below'
  return middle.plus(distance).lte(own) ? 'above' : 'inside'
}

function isPredictionMarket({ bitasset }: ChainAsset): boolean {
  return bitasset?.is_prediction_market === true
}
