import { ChainValidation } from '@chainlib/chain/ChainValidation'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { Answer, ChainObject } from '@chainlib/chain/objects'

/** Accounts come with all that hangs on them, assets with their price feed. */
export function readObject(id: string): Answer<ChainObject> {
  if (!ChainValidation.is_object_id(id)) return null
  return id.startsWith('1.3.') ? ChainStore.getAsset(id) : ChainStore.getObject(id)
}
