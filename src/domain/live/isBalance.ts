import type { AccountBalance, ChainObject } from '@chainlib/chain/objects'

/** What an account holds of one asset. */
export function isBalance(object: ChainObject): object is AccountBalance {
  return object.id.startsWith('2.5.')
}
