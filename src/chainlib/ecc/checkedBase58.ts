import { concatBytes } from '@noble/hashes/utils.js'
import { base58 } from '@scure/base'

type Digest = (data: Uint8Array) => Uint8Array

/** A plain prefix, followed by the base58 form of a payload and the first four bytes of its digest. */
export const checkedBase58 = {
  encode(payload: Uint8Array, digest: Digest, prefix: string): string {
    return prefix + base58.encode(concatBytes(payload, digest(payload).subarray(0, 4)))
  },

  decode(text: string, digest: Digest, prefix: string): Uint8Array {
    const found = text.slice(0, prefix.length)
    if (found !== prefix) throw new Error(`Expecting key to begin with ${prefix}, instead got ${found}`)
    const bytes = base58.decode(text.slice(prefix.length))
    const payload = bytes.slice(0, -4)
    const check = digest(payload)
    if (bytes.length < 4 || bytes.subarray(-4).some((byte, i) => byte !== check[i])) {
      throw new Error('Checksum did not match')
    }
    return payload
  },
}
