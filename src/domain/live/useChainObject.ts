import type { Answer, ChainObject, ObjectOf } from '@chainlib/chain/objects'
import { readObject } from './readObject'
import { useAnswer } from './useAnswer'

/** What is no object id stands for nothing. */
export function useChainObject<Id extends string>(id: Answer<Id>): Answer<ObjectOf<Id>>
export function useChainObject(id: Answer<string>): Answer<ChainObject> {
  return useAnswer(id, readObject)
}
