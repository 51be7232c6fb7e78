import { createHash } from 'node:crypto'
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { base58 } from '@scure/base'

const prefix = 'BTS'

export function hash(name: 'sha256' | 'sha512' | 'ripemd160', ...parts: readonly (Uint8Array | string)[]): Buffer {
  const digest = createHash(name)
  for (const part of parts) digest.update(part)
  return digest.digest()
}

const keysOfSeeds = new Map<string, string>()

/** The public key whose private key is the digest of `seed`. Every new world needs the same ones. */
export function keyOfSeed(seed: string): string {
  const key = keysOfSeeds.get(seed) ?? withCheck(secp256k1.getPublicKey(hash('sha256', seed)))
  keysOfSeeds.set(seed, key)
  return key
}

/** The same private key in wallet import format. */
export function wifOfSeed(seed: string): string {
  const body = Buffer.concat([Uint8Array.of(0x80), hash('sha256', seed)])
  return base58.encode(Buffer.concat([body, hash('sha256', hash('sha256', body)).subarray(0, 4)]))
}

/** Decodes a public key to 33 bytes. Throws if it is no point of the curve. */
export function keyBytes(text: string): Uint8Array {
  const bytes = withoutCheck(text)
  if (bytes.length !== 33) throw new Error(`"${text}" is not a public key`)
  // The null key is allowed: accounts without a memo key have it.
  if (bytes.some(byte => byte !== 0)) secp256k1.Point.fromBytes(bytes)
  return bytes
}

export function addressBytes(text: string): Uint8Array {
  const bytes = withoutCheck(text)
  if (bytes.length !== 20) throw new Error(`"${text}" is not an address`)
  return bytes
}

/** The chain sorts keys by these bytes. */
export function orderOfKey(key: Uint8Array): Buffer {
  return hash('ripemd160', hash('sha512', key))
}

/** All addresses of a key: the chain's own, and those of the two older chains that balances were taken from. */
export function addressesOf(key: string): string[] {
  const compressed = keyBytes(key)
  const long = secp256k1.Point.fromBytes(compressed).toBytes(false)
  const older = [compressed, long].flatMap(form =>
    [0, 56].map(version => {
      const body = Buffer.concat([Uint8Array.of(version), hash('ripemd160', hash('sha256', form))])
      return hash('ripemd160', body, hash('sha256', hash('sha256', body)).subarray(0, 4))
    }),
  )
  return [orderOfKey(compressed), ...older].map(withCheck)
}

/** Recovers the public key that signed `digest`. */
export function signerOf(signature: Uint8Array, digest: Uint8Array): string {
  const [header = 0] = signature
  if (signature.length !== 65 || header < 27 || header > 34) throw new Error('malformed signature')
  if (!isCanonical(signature)) throw new Error('signature is not canonical')
  const recovered = secp256k1.Signature.fromBytes(signature.subarray(1), 'compact').addRecoveryBit((header - 27) & 3)
  return withCheck(recovered.recoverPublicKey(digest).toBytes(true))
}

/** Whether both numbers take exactly 32 bytes with their sign bit. */
function isCanonical(signature: Uint8Array): boolean {
  return [1, 33].every(at => {
    const [first = 0, second = 0] = signature.subarray(at)
    return first < 0x80 && !(first === 0 && second < 0x80)
  })
}

function withCheck(bytes: Uint8Array): string {
  return prefix + base58.encode(Buffer.concat([bytes, hash('ripemd160', bytes).subarray(0, 4)]))
}

function withoutCheck(text: string): Uint8Array {
  if (!text.startsWith(prefix)) throw new Error(`"${text}" does not begin with ${prefix}`)
  const bytes = base58.decode(text.slice(prefix.length))
  const body = bytes.subarray(0, -4)
  if (!hash('ripemd160', body).subarray(0, 4).equals(bytes.subarray(-4))) throw new Error(`"${text}" has a wrong check`)
  return body
}
