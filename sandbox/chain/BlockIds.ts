import { hash } from './signatures.ts'

export const firstBlock = 33_180_000

/** The ids of all blocks. An id begins with the block's number. */
export class BlockIds {
  readonly #seed: string
  readonly #ids: string[] = []

  constructor(seed: string) {
    this.#seed = seed
  }

  add(): { readonly number: number; readonly id: string } {
    const number = firstBlock + this.#ids.length
    const rest = hash('ripemd160', `${this.#seed} ${number}`).toString('hex', 0, 16)
    const id = number.toString(16).padStart(8, '0') + rest
    this.#ids.push(id)
    return { number, id }
  }

  /** Whether a transaction refers to a block of this chain: by the low half of its number and the second four bytes of its id. */
  hold(refNumber: number, refPrefix: number): boolean {
    const newest = firstBlock + this.#ids.length - 1
    const number = newest - ((newest - refNumber) & 0xffff)
    const id = this.#ids[number - firstBlock]
    return id !== undefined && Buffer.from(id, 'hex').readUInt32LE(4) === refPrefix
  }
}
