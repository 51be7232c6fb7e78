import { randomUUID } from 'node:crypto'
import type { Fields } from '../../Fields.ts'

/** By the first bytes of a file. */
const types = new Map([
  ['ffd8ff', 'image/jpeg'],
  ['89504e', 'image/png'],
  ['474946', 'image/gif'],
  ['524946', 'image/webp'],
])

export function pictureType(bytes: Uint8Array): string | undefined {
  return types.get(Buffer.from(bytes.subarray(0, 3)).toString('hex'))
}

interface Photo {
  readonly address: string
  readonly bytes: Uint8Array
}

/** Photos that applications refer to by their addresses, which cannot be guessed. */
export class Photos {
  readonly #photos = new Map<string, Photo>()

  /** Returns the photo's address, a sibling of the address that it was sent to. */
  store(uploadAddress: string, bytes: Uint8Array): string {
    const id = randomUUID()
    const address = new URL(id, uploadAddress).href
    this.#photos.set(id, { address, bytes })
    return address
  }

  get(id: string): Photo | undefined {
    return this.#photos.get(id)
  }

  /** Fails unless each of these fields is the address of a stored photo. */
  expectIn(fields: Fields, names: readonly string[]): void {
    const addresses = [...this.#photos.values()].map(({ address }) => address)
    for (const name of names)
      if (!addresses.includes(fields.text(name))) throw new Error(`${name} is no address of a stored photo`)
  }
}
