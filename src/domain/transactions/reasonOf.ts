import { NodeError } from '@chainlib/chain/ChainNode'
import { BroadcastError } from '@chainlib/chain/transaction/BroadcastError'
import { MissingKeyError } from '@chainlib/chain/transaction/signers'
import { text } from '@core/i18n/text'
import { messageOf } from '@core/UserError'

/** Why a transaction could not be made or sent, for the user. */
export function reasonOf(error: unknown): string {
  const cause = error instanceof BroadcastError ? error.cause : error
  if (cause instanceof NodeError) return toldBy(cause.message)
  if (cause instanceof MissingKeyError) return text('wallet.no_key')
  return messageOf(cause)
}

/** The node's own words: it puts the reason into the second line, behind the kind of the error. */
function toldBy(message: string): string {
  const [first = '', second] = message.split('\n')
  return second?.trim() || first
}
