import { key, PrivateKey } from '@chainlib/ecc'
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { ripemd160 } from '@noble/hashes/legacy.js'
import { sha256, sha512 } from '@noble/hashes/sha2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { base58 } from '@scure/base'
import { bench, describe } from 'vitest'

const publicKey = PrivateKey.fromSeed('wallet').toPublicKey()
const text = publicKey.toString('BTS')

/** The minimum work for five addresses: the point in both forms, their digests, and each with its check in base 58. */
function bare(): string[] {
  const point = secp256k1.Point.fromBytes(base58.decode(text.slice(3)).subarray(0, 33))
  const forms = [point.toBytes(false), point.toBytes(true)]
  const older = [0, 56].flatMap(version =>
    forms.map(form => {
      const body = concatBytes(Uint8Array.of(version), ripemd160(sha256(form)))
      return ripemd160(concatBytes(body, sha256(sha256(body)).subarray(0, 4)))
    }),
  )
  const addresses = [...older, ripemd160(sha512(point.toBytes(true)))]
  return addresses.map(address => base58.encode(concatBytes(address, ripemd160(address).subarray(0, 4))))
}

// Wanted: 0.8 of the bare libraries' rate.
describe('the addresses of a key', () => {
  bench('by the bare libraries', () => {
    bare()
  })
  bench('for the address index', () => {
    key.addresses(text, 'BTS')
  })
})
