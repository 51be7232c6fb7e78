import { chainNode } from '@chainlib/chain/ChainNode'
import type { Answer } from '@chainlib/chain/objects'
import { type Held, holdAnswer } from './holdAnswer'

let chain = ''

/** Between two connections it is that of the last one. */
function presentChain(): string {
  chain = chainNode()?.chain_id ?? chain
  return chain
}

/** Holds the last answer for one place on the screen. */
export function answerHolder<T>(): (question: string, answer: Answer<T>) => Answer<T> {
  let asked: string | undefined
  let held: Held<T> | undefined
  return (question, answer) => {
    // What is unchanged keeps the chain that it came from, also while the app connects to another one.
    if (!held || question !== asked || answer !== held.answer) {
      asked = question
      held = holdAnswer(held, `${presentChain()} ${question}`, answer)
    }
    return held.answer
  }
}
