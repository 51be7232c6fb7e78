import type { Answer, ChainObject } from '@chainlib/chain/objects'
import { readObject } from './readObject'
import { useAnswers } from './useAnswers'

/** One place for each id, with what `useChainObject` answers. The same list while nothing in it changed. */
export function useChainObjects(ids: readonly string[]): readonly Answer<ChainObject>[] {
  return useAnswers(ids, readObject)
}
