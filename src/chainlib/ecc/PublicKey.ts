import type { WeierstrassPoint } from '@noble/curves/abstract/weierstrass.js'
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { bytesToNumberBE } from '@noble/curves/utils.js'
import { bytesToHex, concatBytes, hexToBytes } from '@noble/hashes/utils.js'
import { ChainConfig } from '../ChainConfig'
import { Address } from './Address'
import { checkedBase58 } from './checkedBase58'
import { hash } from './hash'
import { latin1 } from './latin1'

export type CurvePoint = WeierstrassPoint<bigint>

/** For arguments that say whether the bytes of a point are compressed: 33 of them, else 65. */
export const pointForm = { compressed: true, uncompressed: false } as const

/** A point on the curve. Without a point it is the null key, which is serialized as 33 zero bytes. */
export class PublicKey {
  readonly Q: CurvePoint | undefined
  readonly #compressed: boolean

  constructor(Q?: CurvePoint, compressed = true) {
    this.Q = Q
    this.#compressed = compressed
  }

  /** Throws if the point is not on the curve. A shared secret with such a point would reveal the private key. */
  static fromBuffer(bytes: Uint8Array): PublicKey {
    if (bytes.length === 33 && bytes.every(byte => byte === 0)) return new PublicKey()
    return new PublicKey(secp256k1.Point.fromBytes(bytes), bytes.length === 33)
  }

  static fromBinary(text: string): PublicKey {
    return PublicKey.fromBuffer(latin1.toBytes(text))
  }

  static fromHex(hex: string): PublicKey {
    return PublicKey.fromBuffer(hexToBytes(hex))
  }

  static fromPoint(point: CurvePoint): PublicKey {
    return new PublicKey(point)
  }

  static fromStringOrThrow(text: string, prefix = ChainConfig.address_prefix): PublicKey {
    return PublicKey.fromBuffer(checkedBase58.decode(text, hash.ripemd160, prefix))
  }

  static fromPublicKeyString(text: string, prefix = ChainConfig.address_prefix): PublicKey | null {
    try {
      return PublicKey.fromStringOrThrow(text, prefix)
    } catch {
      return null
    }
  }

  static fromPublicKeyStringHex(hex: string): PublicKey | null {
    try {
      return PublicKey.fromStringOrThrow(latin1.toText(hexToBytes(hex)))
    } catch {
      return null
    }
  }

  /** Returns the key of a text, or the key itself. */
  static toPublic(key: PublicKey | string): PublicKey {
    return typeof key === 'string' ? PublicKey.fromStringOrThrow(key) : key
  }

  toBuffer(compressed = this.#compressed): Uint8Array {
    return this.Q ? this.Q.toBytes(compressed) : new Uint8Array(33)
  }

  toHex(): string {
    return bytesToHex(this.toBuffer())
  }

  toUncompressed(): PublicKey {
    return new PublicKey(this.#point(), pointForm.uncompressed)
  }

  /** Returns the 20 bytes by which public keys are sorted. */
  toBlockchainAddress(): Uint8Array {
    return Address.fromBuffer(this.toBuffer()).toBuffer()
  }

  toPublicKeyString(prefix = ChainConfig.address_prefix): string {
    return checkedBase58.encode(this.toBuffer(), hash.ripemd160, prefix)
  }

  toString(prefix = ChainConfig.address_prefix): string {
    return this.toPublicKeyString(prefix)
  }

  toAddressString(prefix = ChainConfig.address_prefix): string {
    return Address.fromBuffer(this.toBuffer()).toString(prefix)
  }

  toPtsAddy(): string {
    const body = concatBytes(Uint8Array.of(0x38), hash.ripemd160(hash.sha256(this.toBuffer())))
    return checkedBase58.encode(body, data => hash.sha256(hash.sha256(data)), '')
  }

  /** Returns the public key of the private key's `child` for the same offset. */
  child(offset: Uint8Array): PublicKey {
    if (!(offset instanceof Uint8Array)) throw new Error('Uint8Array required: offset')
    if (offset.length !== 32) throw new Error('offset length')
    const c = bytesToNumberBE(hash.sha256(concatBytes(this.toBuffer(), offset)))
    if (c >= secp256k1.Point.Fn.ORDER) throw new Error('Child offset went out of bounds, try again')
    const point = this.#point().add(secp256k1.Point.BASE.multiplyUnsafe(c))
    if (point.is0()) throw new Error('Child offset derived to an invalid key, try again')
    return new PublicKey(point)
  }

  #point(): CurvePoint {
    if (!this.Q) throw new Error('The null key has no point')
    return this.Q
  }
}
