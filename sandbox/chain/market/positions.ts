import type { AssetAmount, CallOrderObject, PriceFeed, PriceRatio } from '@chainlib/chain/objects'
import { nodeAmount } from '../amounts.ts'
import type { Objects } from '../Objects.ts'
import type { BitassetRecord } from '../records.ts'

export function bitassetOf(objects: Objects, pegged: string): BitassetRecord {
  const { symbol, bitasset_data_id } = objects.need('1.3', pegged)
  if (bitasset_data_id === undefined) throw new Error(`${symbol} is not pegged to anything`)
  return objects.need('2.4', bitasset_data_id)
}

export function feedOf(objects: Objects, pegged: string): PriceFeed {
  return bitassetOf(objects, pegged).current_feed
}

/** The price of the debt asset, in collateral, above which the position is called. */
export function callPrice(collateral: AssetAmount, debt: AssetAmount, feed: PriceFeed): PriceRatio {
  const ratio = BigInt(feed.maintenance_collateral_ratio)
  return {
    base: { ...collateral, amount: nodeAmount(BigInt(collateral.amount) * 1_000n) },
    quote: { ...debt, amount: nodeAmount(BigInt(debt.amount) * ratio) },
  }
}

/** The feed's price of the debt asset in collateral, times `thousandths` / 1000. */
export function feedPrice({ settlement_price: { base, quote } }: PriceFeed, thousandths: number): PriceRatio {
  return {
    base: { ...quote, amount: nodeAmount(BigInt(quote.amount) * BigInt(thousandths)) },
    quote: { ...base, amount: nodeAmount(BigInt(base.amount) * 1_000n) },
  }
}

/** Whether the feed's price has passed the position's call price. */
export function isCalled({ call_price: { base, quote } }: CallOrderObject, feed: PriceFeed): boolean {
  const price = feedPrice(feed, 1_000)
  return BigInt(base.amount) * BigInt(price.quote.amount) < BigInt(price.base.amount) * BigInt(quote.amount)
}
