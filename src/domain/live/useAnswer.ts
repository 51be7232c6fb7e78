import type { Answer } from '@chainlib/chain/objects'
import { useState } from 'react'
import { answerHolder } from './answerHolder'
import { useChain } from './useChain'

/** While the question is not known, neither is the answer; to an empty question there is none. */
export function useAnswer<T>(question: Answer<string>, read: (question: string) => Answer<T>): Answer<T> {
  const [hold] = useState(() => answerHolder<T>())
  return useChain(() => {
    if (!question) return question === undefined ? undefined : null
    return hold(question, read(question))
  })
}
