import type { ChainAmount } from '@chainlib/chain/ChainNode'
import type { AssetAmount, ChainAsset, PriceRatio } from '@chainlib/chain/objects'
import { toBigInt } from '@chainlib/serializer/toBigInt'
import Big from 'big.js'

interface Precise {
  readonly precision: number
}

/** Returns the whole quote units for one whole base unit; with `inverted`, the base units for one quote unit. */
export function get_asset_price(
  quoteAmount: ChainAmount,
  quote: Precise | undefined,
  baseAmount: ChainAmount,
  base: Precise | undefined,
  inverted = false,
): number {
  if (!quote || !base) return 1
  const price = Number(quoteAmount) / 10 ** quote.precision / (Number(baseAmount) / 10 ** base.precision)
  return inverted ? 1 / price : price
}

/** Two amounts that are worth the same, in the smallest units of either asset. */
export interface Conversion {
  readonly from: bigint
  readonly to: bigint
}

/** A price, or an asset that stands for its feed price or the rate at which it pays fees. */
type Rate = ChainAsset | PriceRatio

/**
 * Returns what one asset is worth in another: by their common rate, else by two rates that share a third asset, mostly the
 * core asset. The ids say which side of a plain rate is meant.
 */
export function convertPrice(
  fromRate: Rate | undefined,
  toRate: Rate | undefined,
  fromID?: string,
  toID?: string,
): Conversion | undefined {
  const from = fromRate && sides(fromRate, fromID)
  const to = toRate && sides(toRate, toID)
  if (!from || !to) return undefined
  if (from.common.asset_id === to.own.asset_id) return conversion(from.own, from.common)
  if (to.common.asset_id === from.own.asset_id) return conversion(to.common, to.own)
  if (from.common.asset_id !== to.common.asset_id) return undefined
  const [a, b] = [conversion(from.own, from.common), conversion(to.own, to.common)]
  return { from: a.from * b.to, to: b.from * a.to }
}

/** A feed without a published price names the core asset on both sides. It says nothing about the asset. */
function sides(rate: Rate, id: string | undefined): { own: AssetAmount; common: AssetAmount } | undefined {
  const [{ base, quote }, own] = 'symbol' in rate ? [rateOf(rate), rate.id] : [rate, id ?? rate.base.asset_id]
  if (quote.asset_id === own) return { own: quote, common: base }
  return base.asset_id === own ? { own: base, common: quote } : undefined
}

function conversion(from: AssetAmount, to: AssetAmount): Conversion {
  return { from: toBigInt(from.amount), to: toBigInt(to.amount) }
}

function rateOf(asset: ChainAsset): PriceRatio {
  return asset.bitasset?.current_feed?.settlement_price ?? asset.options.core_exchange_rate
}

/** Converts smallest units of one asset to those of the other, without rounding. Undefined if a rate is empty. */
export function convertValue(price: Conversion | undefined, amount: ChainAmount | Big): Big | undefined {
  if (!price || price.from === 0n) return undefined
  return new Big(typeof amount === 'bigint' ? amount.toString() : amount)
    .times(price.to.toString())
    .div(price.from.toString())
}

/** Whether the price has two assets, and both amounts are above zero. */
export function isValidPrice({ base, quote }: PriceRatio): boolean {
  return Number(base.amount) > 0 && Number(quote.amount) > 0 && base.asset_id !== quote.asset_id
}
