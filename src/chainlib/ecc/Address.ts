import { concatBytes } from '@noble/hashes/utils.js'
import { ChainConfig } from '../ChainConfig'
import { checkedBase58 } from './checkedBase58'
import { hash } from './hash'
import type { PublicKey } from './PublicKey'

/** A 20-byte digest of a public key. */
export class Address {
  readonly addy: Uint8Array

  constructor(addy: Uint8Array) {
    if (addy.length !== 20) throw new Error(`Expecting an address of 20 bytes, instead got ${addy.length}`)
    this.addy = addy
  }

  /** Returns the address of a serialized public key. */
  static fromBuffer(key: Uint8Array): Address {
    return new Address(hash.ripemd160(hash.sha512(key)))
  }

  static fromString(text: string, prefix = ChainConfig.address_prefix): Address {
    return new Address(checkedBase58.decode(text, hash.ripemd160, prefix))
  }

  /** Returns a legacy address. Balances from before the chain's first block belong to such addresses. */
  static fromPublic(key: PublicKey, compressed = true, version = 56): Address {
    const body = concatBytes(Uint8Array.of(version), hash.ripemd160(hash.sha256(key.toBuffer(compressed))))
    const check = hash.sha256(hash.sha256(body)).subarray(0, 4)
    return new Address(hash.ripemd160(concatBytes(body, check)))
  }

  toBuffer(): Uint8Array {
    return this.addy
  }

  toString(prefix = ChainConfig.address_prefix): string {
    return checkedBase58.encode(this.addy, hash.ripemd160, prefix)
  }
}
