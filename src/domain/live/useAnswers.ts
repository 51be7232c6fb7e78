import type { Answer } from '@chainlib/chain/objects'
import { useState } from 'react'
import { answerHolder } from './answerHolder'
import { useChain } from './useChain'

/** One place for each question. The same list while nothing in it changed. `read` is always the same. */
export function useAnswers<T>(
  questions: readonly string[],
  read: (question: string) => Answer<T>,
): readonly Answer<T>[] {
  const [readAll] = useState(() => listReader(read))
  return useChain(() => readAll(questions))
}

function listReader<T>(read: (question: string) => Answer<T>) {
  let holders = new Map<string, ReturnType<typeof answerHolder<T>>>()
  let last: readonly Answer<T>[] = []
  return (questions: readonly string[]) => {
    holders = new Map(questions.map(question => [question, holders.get(question) ?? answerHolder()]))
    const answers = questions.map(question => holders.get(question)?.(question, read(question)))
    if (answers.length !== last.length || answers.some((answer, place) => answer !== last[place])) last = answers
    return last
  }
}
