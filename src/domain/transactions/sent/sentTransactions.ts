import { listOf } from '@core/schema'
import { storage } from '@core/storage'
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

const NAME = 'sentTransactions'

export function isSame(one: SentTransaction, other: SentTransaction): boolean {
  return String(one.signatures) === String(other.signatures)
}

/** The stored records, which all open pages of the app and the next start read. */
export const sentTransactions = {
  read: (): readonly SentTransaction[] => storage.get(NAME, listOf(sentTransaction), []),

  add(sent: SentTransaction): void {
    storage.remember(NAME, [...sentTransactions.read(), sent])
  },

  remove(sent: SentTransaction): void {
    const others = sentTransactions.read().filter(other => !isSame(other, sent))
    if (others.length > 0) storage.remember(NAME, others)
    else storage.remove(NAME)
  },

  /** Calls back when another page has changed the records. */
  follow: (changed: () => void): void => storage.follow([NAME], changed),
}
