import { NodeError } from '@chainlib/chain/ChainNode'
import { BroadcastError } from '@chainlib/chain/transaction/BroadcastError'
import { MissingKeyError } from '@chainlib/chain/transaction/signers'
import { messageOf } from '@core/UserError'
import { FinalError } from './operations'
import { text } from './text'

const endedOrder = /object 1\.7\.\d+ does not exist/i
const expired = /transaction.* expired/i
const unauthorized = /missing .*(authority|signature)/i
const underpaid = /insufficient fee|fee pool/i

/** The usual refusals of a node, which name amounts in smallest units. */
const refusals = [
  [underpaid, 'transaction.refused_fee'],
  [/insufficient balance/i, 'transaction.refused_balance'],
  [expired, 'transaction.refused_expired'],
  [unauthorized, 'wallet.no_key'],
  [endedOrder, 'transaction.order_ended'],
] as const

/** Returns why a transaction could not be made or sent, as a text for the user. */
export function reasonOf(error: unknown): string {
  const cause = causeOf(error)
  if (cause instanceof NodeError) return refusalOf(cause.message)
  if (cause instanceof MissingKeyError) return text('wallet.no_key')
  return messageOf(cause)
}

/** Whether another try of the same transaction, which keeps its signatures, cannot succeed either. */
export function isFinal(error: unknown): boolean {
  const cause = causeOf(error)
  const isEnded = (message: string) =>
    [endedOrder, expired, unauthorized, underpaid].some(pattern => pattern.test(message))
  return cause instanceof FinalError || (cause instanceof NodeError && isEnded(cause.message))
}

function causeOf(error: unknown): unknown {
  return error instanceof BroadcastError ? error.cause : error
}

/** Returns other refusals in the node's words. The reason is in the second line, after the kind of the error. */
function refusalOf(message: string): string {
  const [, known] = refusals.find(([pattern]) => pattern.test(message)) ?? []
  if (known) return text(known)
  const [first = '', second] = message.split('\n')
  return second?.trim() || first
}
