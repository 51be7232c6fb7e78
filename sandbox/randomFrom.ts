import { createHash } from 'node:crypto'

/** Returns a generator of numbers from 0 up to 1. The same seed gives the same sequence. */
export function randomFrom(seed: string): () => number {
  let count = 0
  return () => {
    count += 1
    return createHash('sha256').update(`${seed} ${count}`).digest().readUIntBE(0, 6) / 2 ** 48
  }
}
