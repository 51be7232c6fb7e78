import { ChainValidation } from '@chainlib/chain/ChainValidation'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { Answer, ChainObject } from '@chainlib/chain/objects'
import type { ReactNode } from 'react'
import { useAnswer } from './useChainObject'

/** Shows the name of the account with this id. */
export function AccountName({ account: id }: { account: string }): ReactNode {
  const account = useAnswer(id, readAlone)
  return account && <span>{(typeof account['name'] === 'string' && account['name']) || id}</span>
}

/** Reads the account without its balances and orders, because a history names many accounts. */
function readAlone(id: string): Answer<ChainObject> {
  return ChainValidation.is_object_id(id) ? ChainStore.getObjectAlone(id) : null
}
