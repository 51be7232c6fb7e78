import { storedList } from '@core/storedList'
import * as v from 'valibot'

const sentTransaction = v.object({
  /** Id of the chain. */
  chain: v.string(),
  /** The current account when it was sent. The payer can be another one. */
  account: v.optional(v.string()),
  /** In hexadecimal. No other transaction has the same ones. */
  signatures: v.array(v.string()),
  /** Only blocks after this one can include it. */
  referenceBlock: v.number(),
  /** Seconds since 1970. */
  expiration: v.number(),
  /** What has happened once it is included: "100 USDT sent to marble-21". */
  result: v.optional(v.string()),
  /** Whether the user knows the result of this transaction, or of a later one that repeats it. "Did not happen" would contradict that. */
  isRepeated: v.optional(v.boolean()),
  /** The block that has included it, if the user may not have read that yet. */
  block: v.optional(v.number()),
})

/** A transaction whose fate is not known yet, with what finding it in the blocks needs. */
export type SentTransaction = v.InferOutput<typeof sentTransaction>

export function isSame(one: SentTransaction, other: SentTransaction): boolean {
  return String(one.signatures) === String(other.signatures)
}

/** Whether the user has sent the same again, because the result of the first one was not known. */
export function isRepetition(later: SentTransaction, sent: SentTransaction): boolean {
  const isEqual = later.result !== undefined && later.result === sent.result && later.account === sent.account
  return isEqual && later.chain === sent.chain && later.referenceBlock > sent.referenceBlock
}

export const sentTransactions = storedList('sentTransactions', sentTransaction, isSame)
