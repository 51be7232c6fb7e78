import { NodeError, UnsentError } from '../ChainNode'

/**
 * - refused: the node replied with an error. Nothing has been paid.
 * - unsent: the transaction was not sent.
 * - unknown: the connection was lost before the reply, so the payment may still succeed. Never call it failed.
 */
export type Fate = 'refused' | 'unsent' | 'unknown'

/** The transaction was refused or not sent, or that is unknown. Sending the same bytes again pays at most once. */
export class BroadcastError extends Error {
  override readonly name = 'BroadcastError'
  /** The node's message, if the node refused the transaction. */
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
