import type { Answer } from '@chainlib/chain/objects'

export interface Held<T> {
  /** It names the chain too: the same name is somebody else there. */
  readonly question: string
  readonly answer: Answer<T>
}

/**
 * An answer belongs to its question. Only while the same question is asked again, as after a new connection to the same
 * chain, does the last object stay.
 */
export function holdAnswer<T>(last: Held<T> | undefined, question: string, answer: Answer<T>): Held<T> {
  const isAskedAgain = answer === undefined && last?.question === question
  return isAskedAgain ? last : { question, answer }
}
