import { secp256k1 } from '@noble/curves/secp256k1.js'
import { bytesToNumberBE, numberToBytesBE } from '@noble/curves/utils.js'
import { bytesToHex, concatBytes, hexToBytes } from '@noble/hashes/utils.js'
import { base58 } from '@scure/base'
import { ChainConfig } from '../ChainConfig'
import { checkedBase58 } from './checkedBase58'
import { hash } from './hash'
import { type CurvePoint, PublicKey } from './PublicKey'

const wifVersion = 128
const wifDigest = (data: Uint8Array) => hash.sha256(hash.sha256(data))

/** A private key. Its secrets are in private fields, so that logs and JSON do not contain them. */
export class PrivateKey {
  readonly #d: bigint
  #public_key: PublicKey | undefined
  /** Cached x coordinates of the points shared with other keys, by their hex form and by prefix and text form. */
  readonly #shared = new Map<string, Uint8Array>()

  constructor(d: bigint) {
    if (d <= 0n || d >= secp256k1.Point.Fn.ORDER) throw new Error('Private key out of range')
    this.#d = d
  }

  static fromBuffer(bytes: Uint8Array): PrivateKey {
    if (!(bytes instanceof Uint8Array)) throw new Error('Expecting parameter to be a Uint8Array')
    if (bytes.length > 32) throw new Error(`Expecting 32 bytes, instead got ${bytes.length}`)
    if (bytes.length < 32) {
      console.warn(`WARN: Expecting 32 bytes, instead got ${bytes.length}, stack trace:`, new Error().stack)
    }
    if (bytes.length === 0) throw new Error('Empty buffer')
    return new PrivateKey(bytesToNumberBE(bytes))
  }

  static fromSeed(seed: string): PrivateKey {
    if (typeof seed !== 'string') throw new Error('seed must be of type string')
    return PrivateKey.fromBuffer(hash.sha256(seed))
  }

  static fromWif(text: string): PrivateKey {
    const version = base58.decode(text)[0]
    if (version !== wifVersion) throw new Error(`Expected version ${wifVersion}, instead got ${version}`)
    return PrivateKey.fromBuffer(checkedBase58.decode(text, wifDigest, '').subarray(1))
  }

  static fromHex(hex: string): PrivateKey {
    return PrivateKey.fromBuffer(hexToBytes(hex))
  }

  get d(): bigint {
    return this.#d
  }

  /** Missing until `toPublicKey` has run. */
  get public_key(): PublicKey | undefined {
    return this.#public_key
  }

  toBuffer(): Uint8Array {
    return numberToBytesBE(this.#d, 32)
  }

  toHex(): string {
    return bytesToHex(this.toBuffer())
  }

  toWif(): string {
    return checkedBase58.encode(concatBytes(Uint8Array.of(wifVersion), this.toBuffer()), wifDigest, '')
  }

  toPublicKeyPoint(): CurvePoint {
    return secp256k1.Point.BASE.multiply(this.#d)
  }

  toPublicKey(): PublicKey {
    this.#public_key ??= PublicKey.fromPoint(this.toPublicKeyPoint())
    return this.#public_key
  }

  /**
   * Returns the secret that only the owners of these two keys can compute. `legacy` returns that of old wallets, which
   * hashed the coordinate without its leading zero bytes.
   */
  get_shared_secret(public_key: PublicKey | string, legacy = false): Uint8Array {
    const x = this.#sharedX(public_key)
    return hash.sha512(legacy ? x.subarray(x.findIndex(byte => byte !== 0)) : x)
  }

  child(offset: Uint8Array): PrivateKey {
    const { ORDER } = secp256k1.Point.Fn
    const c = bytesToNumberBE(hash.sha256(concatBytes(this.toPublicKey().toBuffer(), offset)))
    if (c >= ORDER) throw new Error('Child offset went out of bounds, try again')
    const d = (this.#d + c) % ORDER
    if (d === 0n) throw new Error('Child offset derived to an invalid key, try again')
    return new PrivateKey(d)
  }

  #sharedX(partner: PublicKey | string): Uint8Array {
    // The text form is only valid for the current prefix.
    const name = typeof partner === 'string' ? `${ChainConfig.address_prefix} ${partner}` : partner.toHex()
    const known = this.#shared.get(name)
    if (known) return known
    const x =
      typeof partner === 'string' ? this.#sharedX(PublicKey.fromStringOrThrow(partner)) : this.#multiply(partner)
    this.#shared.set(name, x)
    return x
  }

  #multiply({ Q }: PublicKey): Uint8Array {
    if (!Q) throw new Error('The null key shares no secret')
    return numberToBytesBE(Q.multiply(this.#d).x, 32)
  }
}
