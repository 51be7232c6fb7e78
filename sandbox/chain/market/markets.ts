import type { ChainObject } from '@chainlib/chain/objects'
import { isOfKind, type Objects } from '../Objects.ts'

/** The ids of a market's assets, the lower number first. */
export type Market = readonly [low: string, high: string]

export function marketOf(one: string, other: string): Market {
  const number = (id: string) => Number(id.slice('1.3.'.length))
  return number(one) < number(other) ? [one, other] : [other, one]
}

/** Returns the market of an order, a position or a settlement request. */
export function marketOfObject(objects: Objects, object: ChainObject): Market | undefined {
  if (isOfKind('1.7', object)) return marketOf(object.sell_price.base.asset_id, object.sell_price.quote.asset_id)
  if (isOfKind('1.8', object)) return marketOf(object.call_price.base.asset_id, object.call_price.quote.asset_id)
  if (!isOfKind('1.4', object)) return undefined
  const pegged = object.balance.asset_id
  const data = objects.get('2.4', objects.get('1.3', pegged)?.bitasset_data_id ?? '')
  return data && marketOf(pegged, data.options.short_backing_asset)
}
