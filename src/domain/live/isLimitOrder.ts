import type { ChainObject, LimitOrderObject } from '@chainlib/chain/objects'

export function isLimitOrder(object: ChainObject): object is LimitOrderObject {
  return object.id.startsWith('1.7.')
}
