import type { ChainBlock, WireTransaction } from '@chainlib/chain/ChainNode'
import { chainTime } from './amounts.ts'
import { hash } from './signatures.ts'

export const firstBlock = 33_180_000
/** In ms. The app tells times by counting blocks, so there are no extra ones after a payment: the regular ones come soon enough. */
export const blockInterval = 1_000

interface Block {
  /** Begins with the block's number. */
  readonly id: string
  readonly timestamp: string
  readonly transactions: readonly WireTransaction[]
}

/** All blocks of the chain, numbered by the clock. Those that were not made in time, as on a sleeping computer, are empty. */
export class Blocks {
  readonly #seed: string
  readonly #start: number
  readonly #blocks: Block[] = []

  constructor(seed: string, start: number) {
    this.#seed = seed
    this.#start = start
  }

  /** Returns the number and id of the next block, if it is made at `time`. */
  next(time: number): { readonly number: number; readonly id: string } {
    const number = firstBlock + Math.max(this.#blocks.length, Math.floor((time - this.#start) / blockInterval))
    const digest = hash('ripemd160', `${this.#seed} ${number}`).toString('hex', 0, 16)
    return { number, id: number.toString(16).padStart(8, '0') + digest }
  }

  add(number: number, block: Block): void {
    this.#blocks[number - firstBlock] = block
  }

  /** Returns a block as the node sends it, without its number. */
  get(number: number): ChainBlock | undefined {
    const index = number - firstBlock
    if (index < 0 || index >= this.#blocks.length) return undefined
    const missed = { timestamp: chainTime(this.#start + index * blockInterval), transactions: [] }
    const { timestamp, transactions } = this.#blocks[index] ?? missed
    return {
      previous: this.#blocks[index - 1]?.id ?? '0'.repeat(40),
      timestamp,
      witness: '1.6.1',
      transaction_merkle_root: '0'.repeat(40),
      extensions: [],
      witness_signature: '0'.repeat(130),
      transactions,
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
