import type { AccountBalance, ChainObject } from '@chainlib/chain/objects'

/** Whether the object is an account's balance of one asset. */
export function isBalance(object: ChainObject): object is AccountBalance {
  return object.id.startsWith('2.5.')
}
