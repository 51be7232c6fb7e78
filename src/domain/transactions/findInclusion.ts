import { nodeAnswer, requireNode } from '@chainlib/chain/ChainNode'
import { chainClock } from '@chainlib/chain/chainClock'
import type { HistoryEntry } from '@chainlib/chain/objects'
import type { TransactionBuilder } from '@chainlib/chain/transaction/TransactionBuilder'
import { toWire } from '@chainlib/chain/transaction/toWire'
import { ops } from '@chainlib/serializer/records'
import { bytesToHex } from '@noble/hashes/utils.js'

const INTERVAL_MS = 3000
const ANY_ENTRY = '1.11.0'
/** The most entries that a node returns at once. */
const PAGE = 100

/** Block and place of each transaction that was found. The search passes them over: two payments can be equal. */
const known = new Set<string>()

export function noteInclusion(block: number, place: number): void {
  known.add(`${block} ${place}`)
}

/**
 * Looks for a sent transaction in the history of the account that acts. Resolves to its block, or to undefined once no block
 * can include it any more. Without a node it goes on until the signal aborts.
 */
export async function findInclusion(transaction: TransactionBuilder, signal: AbortSignal): Promise<number | undefined> {
  while (!signal.aborted) {
    try {
      const { block, isOver } = await readHistory(transaction)
      if (block !== undefined || isOver) return block
    } catch (error) {
      if (!signal.aborted) console.warn('It is not known yet whether the transaction is included', error)
    }
    await new Promise(resolve => setTimeout(resolve, INTERVAL_MS))
  }
  return undefined
}

async function readHistory({ operations, ref_block_num, expiration }: TransactionBuilder) {
  const [operation] = operations.map(toWire)
  if (!operation) throw new Error('no operations')
  const sent = bytesOf(operation)
  // Every operation names the account that acts before all others.
  const actor = Object.values(operation[1]).find(value => typeof value === 'string' && value.startsWith('1.2.'))
  const node = requireNode()
  const [head] = await nodeAnswer(node.db_api().exec('get_objects', [['2.1.0']]))
  const [headTime, headNumber] = [head?.['time'], head?.['head_block_number']]
  if (typeof headTime !== 'string' || typeof headNumber !== 'number') throw new Error('The node names no head block')
  // The transaction names the lowest 16 bits of its reference block.
  const reference = headNumber - ((headNumber - ref_block_num) & 0xffff)
  // Read after the head block, so that it reaches at least to there.
  const history = await historySince(reference, String(actor))
  const entry = history.find(
    ({ op, block_num, trx_in_block }) =>
      op[0] === operation[0] && !known.has(`${block_num} ${trx_in_block}`) && bytesOf(op) === sent,
  )
  if (entry) noteInclusion(entry.block_num, entry.trx_in_block)
  return { block: entry?.block_num, isOver: chainClock.isExpired(expiration, headTime) }
}

/** Returns the operations of an account after a block. Many small ones may stand before the one that is looked for. */
async function historySince(block: number, account: string): Promise<readonly HistoryEntry[]> {
  const since: HistoryEntry[] = []
  let start = ANY_ENTRY
  while (true) {
    const reading = requireNode().history_api().exec('get_account_history', [account, ANY_ENTRY, PAGE, start])
    const page = await nodeAnswer(reading)
    const last = page.at(-1)
    if (!last) throw new Error('The node does not keep the history of this account')
    since.push(...page.filter(({ block_num }) => block_num > block))
    if (page.length < PAGE || last.block_num <= block || last.id === start) return since
    start = last.id
  }
}

/** Nodes and this app write the same operation differently as JSON. */
function bytesOf(op: readonly [number, object]): string {
  return bytesToHex(ops.op_wrapper.toBuffer(ops.op_wrapper.fromObject({ op })))
}
