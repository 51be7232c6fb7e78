import { ZxcvbnFactory } from '@zxcvbn-ts/core'
import { adjacencyGraphs, dictionary } from '@zxcvbn-ts/language-common'

const STRONGEST = 5
/** Number of characters that add a point. */
const BONUS_EVERY = 18

const estimator = new ZxcvbnFactory({ dictionary, graphs: adjacencyGraphs })

/**
 * Returns the strength of a password, from 0 to 5. An estimate takes a phone up to 400 ms: only the worker imports
 * this.
 */
export function strengthOf(password: string): number {
  // The estimator takes very long for long texts, and their length alone is enough for all points.
  if (password.length > 100) return STRONGEST
  return Math.min(STRONGEST, estimator.check(password).score + Math.floor(password.length / BONUS_EVERY))
}
