import { NodeError, UnsentError } from '../ChainNode'

/**
 * - refused: the node said no; nothing has been paid.
 * - unsent: the transaction never left.
 * - unknown: the connection ended before the node answered, so the payment may be on its way. Never call it failed.
 */
export type Fate = 'refused' | 'unsent' | 'unknown'

/** A transaction was refused or not sent, or its fate is unknown. Sending the same bytes again pays at most once. */
export class BroadcastError extends Error {
  override readonly name = 'BroadcastError'
  /** The node's own words; there exactly when the node refused. */
  readonly nodeMessage?: string
  readonly fate: Fate

  constructor(cause: unknown, fate: Fate, details: string) {
    const message = cause instanceof Error ? cause.message : ''
    super(`${message}\n${details}`, { cause })
    this.fate = fate
    if (cause instanceof NodeError) this.nodeMessage = message
  }
}

export function fateOf(error: unknown): Fate {
  if (error instanceof NodeError) return 'refused'
  return error instanceof UnsentError ? 'unsent' : 'unknown'
}
