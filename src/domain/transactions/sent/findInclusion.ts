import { ANSWER_MS, requireNode } from '@chainlib/chain/ChainNode'
import { chainClock } from '@chainlib/chain/chainClock'
import type { SentTransaction } from './sentTransactions'

const INTERVAL_MS = 3000
/** Three blocks. Forks replace that many now and then, and the new ones can include what the old ones lacked. */
const FORK_SECONDS = 9

/**
 * Looks for a transaction in the blocks after its reference block, about ten. Resolves to the number of its block, or to
 * undefined once no block can include it any more, also after a fork. Without a node it goes on until the signal aborts.
 */
export async function findInclusion(sent: SentTransaction, signal: AbortSignal): Promise<number | undefined> {
  let number = sent.referenceBlock + 1
  /** Whether blocks were read as soon as they were made. A fork may have replaced them since. */
  let wereNew = false
  while (!signal.aborted) {
    try {
      const block = await requireNode().db_api().exec('get_block', [number], ANSWER_MS)
      if (block) {
        const isIncluded = block.transactions.some(({ signatures }) => String(signatures) === String(sent.signatures))
        if (isIncluded) return number
        if (chainClock.isExpired(sent.expiration + FORK_SECONDS, block.timestamp)) {
          if (!wereNew) return undefined
          wereNew = false
          number = sent.referenceBlock
        }
        number += 1
        continue
      }
      wereNew = true
    } catch (error) {
      if (!signal.aborted) console.warn('It is not known yet whether the transaction is included', error)
    }
    await new Promise(resolve => setTimeout(resolve, INTERVAL_MS))
  }
  return undefined
}
