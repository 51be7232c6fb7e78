import type { ChainBlock, WireTransaction } from '@chainlib/chain/ChainNode'
import { hash } from './signatures.ts'

export const firstBlock = 33_180_000

interface Block {
  /** Begins with the block's number. */
  readonly id: string
  readonly timestamp: string
  readonly transactions: readonly WireTransaction[]
}

/** All blocks of the chain. */
export class Blocks {
  readonly #seed: string
  readonly #blocks: Block[] = []

  constructor(seed: string) {
    this.#seed = seed
  }

  /** Returns the number and id of the next block. */
  next(): { readonly number: number; readonly id: string } {
    const number = firstBlock + this.#blocks.length
    const digest = hash('ripemd160', `${this.#seed} ${number}`).toString('hex', 0, 16)
    return { number, id: number.toString(16).padStart(8, '0') + digest }
  }

  add(timestamp: string, transactions: readonly WireTransaction[]): void {
    this.#blocks.push({ id: this.next().id, timestamp, transactions })
  }

  /** Returns a block as the node sends it, without its number. */
  get(number: number): ChainBlock | undefined {
    const block = this.#blocks[number - firstBlock]
    if (!block) return undefined
    return {
      previous: this.#blocks[number - firstBlock - 1]?.id ?? '0'.repeat(40),
      timestamp: block.timestamp,
      witness: '1.6.1',
      transaction_merkle_root: '0'.repeat(40),
      extensions: [],
      witness_signature: '0'.repeat(130),
      transactions: block.transactions,
    }
  }

  /** Whether this chain has the block that a transaction refers to: by the low 16 bits of its number and bytes 4 to 7 of its id. */
  has(refNumber: number, refPrefix: number): boolean {
    const newest = firstBlock + this.#blocks.length - 1
    const number = newest - ((newest - refNumber) & 0xffff)
    const block = this.#blocks[number - firstBlock]
    return block !== undefined && Buffer.from(block.id, 'hex').readUInt32LE(4) === refPrefix
  }
}
