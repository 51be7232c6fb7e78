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
})

/** A transaction whose fate is not known yet, with what finding it in the blocks needs. */
export type SentTransaction = v.InferOutput<typeof sentTransaction>

export function isSame(one: SentTransaction, other: SentTransaction): boolean {
  return String(one.signatures) === String(other.signatures)
}

export const sentTransactions = storedList('sentTransactions', sentTransaction, isSame)
