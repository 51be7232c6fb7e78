/*
 * Creates, serializes and checks recoverable signatures, leaving the curve arithmetic to `ecdsa`.
 * The signing methods all end in one loop over a 32 byte digest, which tries again until r and s
 * are canonical. Verifying and recovering likewise come down to one method each that takes a
 * digest, and the variants for messages or hex hash their input first. Instances are immutable and
 * hold the three numbers of the 65 byte form.
 */
import { bytesToNumberBE, numberToBytesBE } from '@noble/curves/utils.js'
import { bytesToHex, concatBytes, hexToBytes } from '@noble/hashes/utils.js'
import * as ecdsa from './ecdsa'
import { hash } from './hash'
import type { PrivateKey } from './PrivateKey'
import { PublicKey } from './PublicKey'

/** The chain accepts only signatures whose r and s both take exactly 32 bytes as signed integers. */
const isCanonical = (part: bigint) => part >= 1n << 247n && part < 1n << 255n

/** A signature from which the signer's public key can be recovered. Takes 65 bytes. */
export class Signature {
  readonly r: bigint
  readonly s: bigint
  /** 27, plus 4 for a compressed public key, plus the recovery id. */
  readonly i: number

  constructor(r: bigint, s: bigint, i: number) {
    // Compares with undefined because 0n is falsy: zero passes here and is refused on recovery.
    if (r === undefined || s === undefined || i === undefined) throw new Error('Missing parameter')
    this.r = r
    this.s = s
    this.i = i
  }

  static signBufferSha256(buf_sha256: Uint8Array, private_key: PrivateKey): Signature {
    if (!(buf_sha256 instanceof Uint8Array) || buf_sha256.length !== 32) {
      throw new Error('buf_sha256: 32 byte buffer requred')
    }
    // The attempt number changes the nonce. With the same number each round would repeat the
    // rejected result, and the loop would not end.
    for (let attempt = 0; ; attempt++) {
      if (attempt > 0 && attempt % 10 === 0) console.warn(`WARN: ${attempt} attempts to find canonical signature`)
      const signed = ecdsa.sign(buf_sha256, private_key.d, attempt, isCanonical)
      // A recovery id of 1 gives the header 32, since 31 stands for id 0 with a compressed key.
      if (signed) return new Signature(signed.r, signed.s, 27 + 4 + signed.recovery)
    }
  }

  /**
   * Expects the message itself. A digest passed here would be hashed a second time.
   */
  static signBuffer(buf: Uint8Array, private_key: PrivateKey): Signature {
    return Signature.signBufferSha256(hash.sha256(buf), private_key)
  }

  static sign(text: string, private_key: PrivateKey): Signature {
    return Signature.signBufferSha256(hash.sha256(text), private_key)
  }

  static signHex(hex: string, private_key: PrivateKey): Signature {
    return Signature.signBuffer(hexToBytes(hex), private_key)
  }

  static fromBuffer(buf: Uint8Array): Signature {
    const i = buf[0]
    if (i === undefined || buf.length !== 65) throw new Error('Invalid signature length')
    if (i < 27 || i > 34) throw new Error('Invalid signature parameter')
    // r and s are not checked for canonical form, so a parsed signature may be one that signing
    // would not produce.
    return new Signature(bytesToNumberBE(buf.subarray(1, 33)), bytesToNumberBE(buf.subarray(33)), i)
  }

  static fromHex(hex: string): Signature {
    return Signature.fromBuffer(hexToBytes(hex))
  }

  toBuffer(): Uint8Array {
    return concatBytes(Uint8Array.of(this.i), numberToBytesBE(this.r, 32), numberToBytesBE(this.s, 32))
  }

  toHex(): string {
    return bytesToHex(this.toBuffer())
  }

  recoverPublicKey(sha256_buffer: Uint8Array): PublicKey {
    // Drops the flag for compressed keys: 28 and 32 both give 1. The recovered key is compressed
    // in either case.
    const recovery = (this.i - 27) & 3
    return PublicKey.fromPoint(ecdsa.recover(sha256_buffer, { r: this.r, s: this.s, recovery }))
  }

  recoverPublicKeyFromBuffer(buffer: Uint8Array): PublicKey {
    return this.recoverPublicKey(hash.sha256(buffer))
  }

  /**
   * Returns false for a signature that does not match, but throws for a digest of the wrong length
   * or a null key.
   */
  verifyHash(digest: Uint8Array, public_key: PublicKey): boolean {
    if (digest.length !== 32) throw new Error(`A SHA 256 should be 32 bytes long, instead got ${digest.length}`)
    if (!public_key.Q) throw new Error('The null key signs nothing')
    return ecdsa.verify(digest, this.r, this.s, public_key.Q)
  }

  verifyBuffer(buf: Uint8Array, public_key: PublicKey): boolean {
    return this.verifyHash(hash.sha256(buf), public_key)
  }

  /**
   * The hex is that of the message, not of its digest, as in `signHex`.
   */
  verifyHex(hex: string, public_key: PublicKey): boolean {
    return this.verifyBuffer(hexToBytes(hex), public_key)
  }
}
