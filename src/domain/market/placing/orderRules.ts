import type { ChainAccount, ChainAsset } from '@chainlib/chain/objects'
import type { Asset } from '@domain/money/Asset'
import { shortAssetName } from '@domain/money/assetName'
import { trimmedAmount } from '@domain/money/formatNumber'
import type { MarketPair } from '@domain/money/market'
import { percentText } from '@domain/money/percentText'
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
  /** 'payable': an asset that the account can pay the fee in, which is checked. */
  readonly feeAsset: 'configured' | 'payable'
  /** Returns the error of an order that sells more than the balance. */
  readonly balanceError: (order: Order) => string
}

export const dealRules: OrderRules = {
  orderLimit: true,
  priceBand: 0.1,
  feeAsset: 'configured',
  balanceError: order => text('exchange.no_balance', { asset: shortAssetName(sidesOf(order).soldAsset) }),
}

export const transactionRules: OrderRules = {
  orderLimit: false,
  feeAsset: 'payable',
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

/** Whether the order is a short: selling an asset of a prediction market issues it against collateral. */
export function isShort({ pair, side }: Order): boolean {
  return side === 'sell' && isPredictionMarket(pair.quote)
}

/** What the checks compare an order with. */
export interface Means {
  readonly fee: Asset
  /** What the account holds of the asset sold, in smallest units. */
  readonly balance: bigint
  /** What the account holds of the fee's asset, in smallest units. */
  readonly feeBalance: bigint
  /** Undefined in a market without a trade. */
  readonly latestPrice: Rate | undefined
}

/** Returns the error of an order as a text for the user. Undefined: it can be sent. */
export function orderError(order: Order, rules: OrderRules, means: Means): string | undefined {
  const { sold, soldAsset, received } = sidesOf(order)
  // An asset of a prediction market is issued by selling it.
  const spent = isPredictionMarket(soldAsset) ? 0 : sold.amount
  const isCovered = spent <= means.balance
  if (rules.feeAsset === 'payable') {
    // An amount that is too large by itself has an error of its own, which says more.
    const spentOfFeeAsset = means.fee.asset_id === sold.asset_id && isCovered ? spent : 0
    if (means.fee.amount + spentOfFeeAsset > means.feeBalance) return text('exchange.fee_unpayable')
  }
  if (!isCovered) return rules.balanceError(order)
  if (!sold.hasAmount() || !received.hasAmount()) return text('webapp.deal.tips2')
  return rules.priceBand && means.latestPrice ? priceBandError(order, means.latestPrice, rules.priceBand) : undefined
}

/** A price on the edge of the band is outside. */
function priceBandError({ form, pair }: Order, latest: Rate, priceBand: number): string | undefined {
  const price = rateOf(form.price, pair)
  if (!price) return undefined
  const diff = percentText(priceBand)
  // Both prices with the same denominator, because a quotient of tiny ones would be rounded.
  const typed = price.turnover * latest.amount
  const middle = new Big(latest.turnover * price.amount)
  const distance = middle.times(priceBand)
  if (middle.minus(distance).gte(typed)) return text('exchange.confirm_buy', { diff })
  if (middle.plus(distance).lte(typed)) return text('exchange.confirm_sell', { diff })
  return undefined
}

function isPredictionMarket({ bitasset }: ChainAsset): boolean {
  return bitasset?.is_prediction_market === true
}
