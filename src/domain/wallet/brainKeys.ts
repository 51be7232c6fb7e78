import type { PrivateKey } from '@chainlib/ecc'

export interface SequenceKey {
  readonly private_key: PrivateKey
  readonly sequence: number
}

/** The next keys of the open wallet's brain key. They are stored when this answers, and nobody else gets them. */
export function takeNextKeys(_count: number): Promise<SequenceKey[]> {
  throw new Error('takeNextKeys')
}
