import { BroadcastError } from '@chainlib/chain/transaction/BroadcastError'
import type { TransactionBuilder } from '@chainlib/chain/transaction/TransactionBuilder'
import { findInclusion, noteInclusion } from './findInclusion'
import { FinalError } from './operations'
import { text } from './text'

/** Two blocks are made in this time. Then the answer may be lost. */
const LATE_MS = 6000

/**
 * Sends a transaction, and resolves to its block. If the answer is late or lost, calls `onLost` and looks for the transaction
 * on the chain. Rejects with a `BroadcastError` if it was refused or not sent, and with a `FinalError` if no block can
 * include it any more.
 */
export function sendAndFind(transaction: TransactionBuilder, onLost: () => void): Promise<number> {
  const search = new AbortController()
  let isLost = false
  let late: ReturnType<typeof setTimeout> | undefined
  const inclusion = new Promise<number>((resolve, reject) => {
    const find = () => {
      if (isLost) return
      isLost = true
      onLost()
      findInclusion(transaction, search.signal).then(block => {
        if (block === undefined) reject(new FinalError(text('transaction.not_included')))
        else resolve(block)
      }, reject)
    }
    late = setTimeout(find, LATE_MS)
    transaction.broadcast().then(
      ([{ block_num, trx_num }]) => {
        noteInclusion(block_num, trx_num)
        resolve(block_num)
      },
      error => (error instanceof BroadcastError && error.fate === 'unknown' ? find() : reject(error)),
    )
  })
  return inclusion.finally(() => {
    clearTimeout(late)
    search.abort()
  })
}
