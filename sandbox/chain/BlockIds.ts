import { hash } from './signatures.ts'

export const firstBlock = 33_180_000

/** The ids of all blocks. Each begins with the block's number. */
export class BlockIds {
  readonly #seed: string
  readonly #ids: string[] = []

  constructor(seed: string) {
    this.#seed = seed
  }

  add(): { readonly number: number; readonly id: string } {
    const number = firstBlock + this.#ids.length
    const digest = hash('ripemd160', `${this.#seed} ${number}`).toString('hex', 0, 16)
    const id = number.toString(16).padStart(8, '0') + digest
    this.#ids.push(id)
    return { number, id }
  }

  /** Whether this chain has the block that a transaction refers to: by the low 16 bits of its number and bytes 4 to 7 of its id. */
  has(refNumber: number, refPrefix: number): boolean {
    const newest = firstBlock + this.#ids.length - 1
    const number = newest - ((newest - refNumber) & 0xffff)
    const id = this.#ids[number - firstBlock]
    return id !== undefined && Buffer.from(id, 'hex').readUInt32LE(4) === refPrefix
  }
}
