import { ChainTypes } from '../serializer/ChainTypes'
import type { FillOperation, HistoryEntry, OrderAmounts } from './objects'

interface Fields {
  readonly fill_order: FillOperation
  readonly limit_order_create: OrderAmounts & { readonly seller: string }
  readonly limit_order_cancel: { readonly order: string }
}

/** Whether an operation has this name. Only its number tells: the chain can get other operations with the same fields. */
export function isOperation<Name extends keyof Fields>(
  operation: HistoryEntry['op'],
  name: Name,
): operation is readonly [number, HistoryEntry['op'][1] & Fields[Name]] {
  return operation[0] === ChainTypes.operations.number(name)
}
