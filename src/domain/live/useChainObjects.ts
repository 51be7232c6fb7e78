import type { Answer, ChainObject } from '@chainlib/chain/objects'
import { useState } from 'react'
import { answerHolder } from './answerHolder'
import { readObject } from './readObject'
import { useChain } from './useChain'

/** One place for each id, with what `useChainObject` answers. The same list while nothing in it changed. */
export function useChainObjects(ids: readonly string[]): readonly Answer<ChainObject>[] {
  const [readAll] = useState(listReader)
  return useChain(() => readAll(ids))
}

function listReader() {
  let holders = new Map<string, ReturnType<typeof answerHolder<ChainObject>>>()
  let last: readonly Answer<ChainObject>[] = []
  return (ids: readonly string[]) => {
    holders = new Map(ids.map(id => [id, holders.get(id) ?? answerHolder()]))
    const answers = ids.map(id => holders.get(id)?.(id, readObject(id)))
    if (answers.length !== last.length || answers.some((answer, place) => answer !== last[place])) last = answers
    return last
  }
}
