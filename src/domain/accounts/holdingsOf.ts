import type { Answer, CallOrderObject, ChainObject } from '@chainlib/chain/objects'
import { isBalance } from '@domain/live/isBalance'
import { isLimitOrder } from '@domain/live/isLimitOrder'

/** What an account owns, has on order, has pledged and owes, in smallest units. The last three are sums by asset id. */
export interface Holdings {
  /** False while a part of it is still being read. */
  readonly isComplete?: boolean
  /** All balances in the account's order, also empty ones. */
  readonly balances: readonly { readonly id: string; readonly asset: string; readonly amount: bigint }[]
  readonly onOrder: ReadonlyMap<string, bigint>
  readonly collateral: ReadonlyMap<string, bigint>
  readonly debt: ReadonlyMap<string, bigint>
}

const isPosition = (object: ChainObject): object is CallOrderObject => object.id.startsWith('1.8.')

/** Sums up the balances, orders and positions of an account. Objects that are still loading are left out. */
export function holdingsOf(objects: readonly Answer<ChainObject>[]): Holdings {
  const known = objects.filter(object => !!object)
  const positions = known.filter(isPosition)
  return {
    isComplete: objects.every(object => object !== undefined),
    balances: known.filter(isBalance).map(({ id, asset_type, balance }) => ({
      id,
      asset: asset_type,
      amount: BigInt(balance),
    })),
    onOrder: sumByAsset(known.filter(isLimitOrder).map(order => [order.sell_price.base.asset_id, order.for_sale])),
    collateral: sumByAsset(positions.map(({ call_price, collateral }) => [call_price.base.asset_id, collateral])),
    debt: sumByAsset(positions.map(({ call_price, debt }) => [call_price.quote.asset_id, debt])),
  }
}

/** Whether the account has nothing, also on order or pledged. False while a part of it is still being read. */
export function ownsNothing({ isComplete, balances, onOrder, collateral }: Holdings): boolean {
  return isComplete === true && balances.every(({ amount }) => amount === 0n) && onOrder.size + collateral.size === 0
}

function sumByAsset(entries: readonly (readonly [asset: string, amount: number | string])[]): Map<string, bigint> {
  const sums = new Map<string, bigint>()
  for (const [asset, amount] of entries) sums.set(asset, (sums.get(asset) ?? 0n) + BigInt(amount))
  return sums
}
