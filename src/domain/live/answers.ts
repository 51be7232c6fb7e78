import { chainNode } from '@chainlib/chain/ChainNode'
import type { Answer } from '@chainlib/chain/objects'

let lastChain = ''

/** Returns the id of the chain; between two connections, that of the previous one. */
function currentChain(): string {
  lastChain = chainNode()?.chain_id ?? lastChain
  return lastChain
}

/**
 * Returns a function that takes a question with its latest answer, and returns the answer to show.
 * After a new connection the cache knows nothing. The previous answer then stays, but only to the same question about
 * the same chain: a name is another account on another chain.
 */
export function keepAnswer<T>(): (question: string, answer: Answer<T>) => Answer<T> {
  let kept: { readonly question: string; readonly chain: string; readonly answer: Answer<T> } | undefined
  return (question, answer) => {
    if (kept?.question === question) {
      // An unchanged answer belongs to the chain that it came from, also while the app connects to another one.
      if (answer === kept.answer) return answer
      if (answer === undefined && kept.chain === currentChain()) return kept.answer
    }
    kept = { question, chain: currentChain(), answer }
    return answer
  }
}

/** Returns a function that reads a list of questions, by the rule of `keepAnswer`. The list keeps its identity while no answer changes. */
export function keepAnswers<T>(
  read: (question: string) => Answer<T>,
): (questions: readonly string[]) => readonly Answer<T>[] {
  let kept = new Map<string, ReturnType<typeof keepAnswer<T>>>()
  let last: readonly Answer<T>[] = []
  return questions => {
    kept = new Map(questions.map(question => [question, kept.get(question) ?? keepAnswer()]))
    const answers = questions.map(question => kept.get(question)?.(question, read(question)))
    if (answers.length !== last.length || answers.some((answer, index) => answer !== last[index])) last = answers
    return last
  }
}
