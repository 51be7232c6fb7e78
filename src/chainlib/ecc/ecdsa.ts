import { secp256k1 } from '@noble/curves/secp256k1.js'
import { bytesToNumberBE, numberToBytesBE } from '@noble/curves/utils.js'
import { hmac } from '@noble/hashes/hmac.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { type CurvePoint, pointForm } from './PublicKey'

const { BASE, Fn } = secp256k1.Point

export interface RecoverableSignature {
  readonly r: bigint
  readonly s: bigint
  /** Bit 0: the nonce point has an odd y. Bit 1: its x is r + n. */
  readonly recovery: number
}

/**
 * Returns the nonce of RFC 6979 for a digest and a key. Each attempt above 0 gives another nonce for the same digest.
 * Differs from the RFC for digests beyond the group order: the chain's wallets do not reduce them.
 */
function nonce(digest: Uint8Array, d: bigint, attempt: number): bigint {
  const h = attempt > 0 ? sha256(concatBytes(digest, new Uint8Array(attempt))) : digest
  const seed = concatBytes(numberToBytesBE(d, 32), h)
  let K: Uint8Array = new Uint8Array(32)
  let V: Uint8Array = new Uint8Array(32).fill(1)
  for (const round of [0, 1]) {
    K = hmac(sha256, K, concatBytes(V, Uint8Array.of(round), seed))
    V = hmac(sha256, K, V)
  }
  while (true) {
    V = hmac(sha256, K, V)
    const k = bytesToNumberBE(V)
    if (Fn.isValidNot0(k)) return k
    K = hmac(sha256, K, concatBytes(V, Uint8Array.of(0)))
    V = hmac(sha256, K, V)
  }
}

/** Returns the signature of one attempt, with a low s, or undefined if r or s is not `accepted`. */
export function sign(
  digest: Uint8Array,
  d: bigint,
  attempt: number,
  accepted: (part: bigint) => boolean,
): RecoverableSignature | undefined {
  const k = nonce(digest, d, attempt)
  const R = BASE.multiply(k).toAffine()
  const r = Fn.create(R.x)
  if (!accepted(r)) return undefined
  // Inverts a random multiple of the nonce, so that the time of the inversion reveals nothing about the nonce.
  const blind = Fn.fromBytes(secp256k1.utils.randomSecretKey())
  const e = Fn.create(bytesToNumberBE(digest))
  const s = Fn.mul(Fn.inv(Fn.mul(blind, k)), Fn.add(Fn.mul(blind, e), Fn.mul(Fn.mul(blind, d), r)))
  const high = s > Fn.ORDER >> 1n
  const low = high ? Fn.neg(s) : s
  if (!accepted(low)) return undefined
  // Negating s negates the y coordinate of the nonce point.
  const odd = (R.y & 1n) === 1n
  return { r, s: low, recovery: (R.x === r ? 0 : 2) + (odd === high ? 0 : 1) }
}

/** Accepts signatures with a high s too. */
export function verify(digest: Uint8Array, r: bigint, s: bigint, Q: CurvePoint): boolean {
  if (!Fn.isValidNot0(r) || !Fn.isValidNot0(s)) return false
  const signature = new secp256k1.Signature(r, s).toBytes()
  return secp256k1.verify(signature, digest, Q.toBytes(pointForm.uncompressed), { prehash: false, lowS: false })
}

export function recover(digest: Uint8Array, { r, s, recovery }: RecoverableSignature): CurvePoint {
  if (!Fn.isValidNot0(r)) throw new Error('Invalid r value')
  if (!Fn.isValidNot0(s)) throw new Error('Invalid s value')
  try {
    return new secp256k1.Signature(r, s, recovery).recoverPublicKey(digest)
  } catch (cause) {
    throw new Error('nR is not a valid curve point', { cause })
  }
}
