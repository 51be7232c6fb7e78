import { hmac } from '@noble/hashes/hmac.js'
import { ripemd160, sha1 } from '@noble/hashes/legacy.js'
import { sha256, sha512 } from '@noble/hashes/sha2.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { base64 } from '@scure/base'
import { latin1 } from './latin1'

/** Text is hashed as UTF-8. */
type Data = Uint8Array | string

const encoders = { hex: bytesToHex, binary: latin1.toText, base64: (bytes: Uint8Array) => base64.encode(bytes) }

const toBytes = (data: Data) => (typeof data === 'string' ? new TextEncoder().encode(data) : data)

function encodable(digest: (data: Uint8Array) => Uint8Array) {
  function run(data: Data): Uint8Array
  function run(data: Data, encoding: keyof typeof encoders): string
  function run(data: Data, encoding?: keyof typeof encoders): Uint8Array | string {
    const bytes = digest(toBytes(data))
    return encoding ? encoders[encoding](bytes) : bytes
  }
  return run
}

export const hash = {
  sha1: encodable(sha1),
  sha256: encodable(sha256),
  sha512: encodable(sha512),
  HmacSHA256: (buffer: Data, secret: Data): Uint8Array => hmac(sha256, toBytes(secret), toBytes(buffer)),
  ripemd160: (data: Data): Uint8Array => ripemd160(toBytes(data)),
}
