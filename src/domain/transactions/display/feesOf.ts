import type { WireOperation } from '@chainlib/chain/ChainNode'
import type { AssetAmount } from '@chainlib/chain/objects'
import { member } from '@chainlib/serializer/Serializer'
import { toBigInt } from '@chainlib/serializer/toBigInt'

/** Returns the fees of a transaction, added up by asset. */
export function feesOf(operations: readonly WireOperation[]): { amount: bigint; asset_id: string }[] {
  const sums = new Map<string, bigint>()
  for (const [, fields] of operations) {
    const { amount, asset_id } = member(fields, 'fee') as AssetAmount
    sums.set(asset_id, (sums.get(asset_id) ?? 0n) + toBigInt(amount))
  }
  return [...sums].map(([asset_id, amount]) => ({ asset_id, amount }))
}
