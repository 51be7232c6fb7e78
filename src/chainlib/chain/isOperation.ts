import { ChainTypes } from '../serializer/ChainTypes'
import type { AssetAmount, FillOperation, HistoryEntry } from './objects'

interface Fields {
  readonly fill_order: FillOperation
  readonly limit_order_create: { readonly amount_to_sell: AssetAmount; readonly min_to_receive: AssetAmount }
}

/** Goes by the operation's number alone: others, which the chain may get later, can have the same fields. */
export function isOperation<Name extends keyof Fields>(
  operation: HistoryEntry['op'],
  name: Name,
): operation is readonly [number, HistoryEntry['op'][1] & Fields[Name]] {
  return operation[0] === ChainTypes.operations.number(name)
}
