import { cbc } from '@noble/ciphers/aes.js'
import { bytesToHex, concatBytes, hexToBytes } from '@noble/hashes/utils.js'
import { base64 } from '@scure/base'
import { hash } from './hash'
import { latin1 } from './latin1'
import type { PrivateKey } from './PrivateKey'
import type { PublicKey } from './PublicKey'

type Nonce = string | number | bigint | null | undefined

const decoders = {
  latin1: latin1.toText,
  utf8: (bytes: Uint8Array) => new TextDecoder().decode(bytes),
  hex: bytesToHex,
  base64: (bytes: Uint8Array) => base64.encode(bytes),
}

function toBytes(data: Uint8Array | string): Uint8Array {
  if (typeof data === 'string') return latin1.toBytes(data)
  if (!(data instanceof Uint8Array)) throw new Error('buffer required')
  return data
}

function fromCipherHex(cipher: string): Uint8Array {
  if (!cipher) throw new Error('Missing cipher text')
  return hexToBytes(cipher)
}

const checksum = (message: Uint8Array) => hash.sha256(message).subarray(0, 4)

/** Returns the cipher for messages between two keys. Each nonce gives another cipher. */
function betweenKeys(private_key: PrivateKey, public_key: PublicKey | string, nonce: Nonce, legacy = false): Aes {
  const digits = typeof nonce === 'number' ? BigInt(nonce) : (nonce ?? '')
  return Aes.fromSeed(`${digits}${bytesToHex(private_key.get_shared_secret(public_key, legacy))}`)
}

/**
 * AES-256-CBC with key and initialisation vector from one secret seed. Methods that take text instead of bytes expect
 * one character for each byte, and throw for characters above 255: encode these as UTF-8 first.
 */
export class Aes {
  #iv: Uint8Array | undefined
  #key: Uint8Array | undefined

  constructor(iv: Uint8Array, key: Uint8Array) {
    this.#iv = iv
    this.#key = key
  }

  static fromSeed(seed: string | Uint8Array): Aes {
    if (seed === undefined || seed === null) throw new Error('seed is required')
    return Aes.fromBuffer(hash.sha512(seed))
  }

  static fromSha512(digest: string): Aes {
    if (digest.length !== 128) {
      throw new Error(`A Sha512 in HEX should be 128 characters long, instead got ${digest.length}`)
    }
    return Aes.fromBuffer(hexToBytes(digest))
  }

  static fromBuffer(digest: Uint8Array): Aes {
    if (!(digest instanceof Uint8Array)) throw new Error('Expecting a Uint8Array')
    if (digest.length !== 64) throw new Error(`A Sha512 should be 64 bytes long, instead got ${digest.length}`)
    return new Aes(digest.slice(32, 48), digest.slice(0, 32))
  }

  /** Encrypts a message in the format of the chain's memos, which sender and recipient can decrypt. */
  static encrypt_with_checksum(
    private_key: PrivateKey,
    public_key: PublicKey | string,
    nonce: Nonce,
    message: Uint8Array | string,
  ): Uint8Array {
    const bytes = toBytes(message)
    return betweenKeys(private_key, public_key, nonce).encrypt(concatBytes(checksum(bytes), bytes))
  }

  /** Decrypts a memo, given as bytes or hex. If this fails, it may be an old memo: try again with `legacy`. */
  static decrypt_with_checksum(
    private_key: PrivateKey,
    public_key: PublicKey | string,
    nonce: Nonce,
    message: Uint8Array | string,
    legacy = false,
  ): Uint8Array {
    const cipher = typeof message === 'string' ? hexToBytes(message) : message
    const plain = betweenKeys(private_key, public_key, nonce, legacy).decrypt(cipher)
    if (plain.length < 4) throw new Error('Invalid key, could not decrypt message(1)')
    const text = plain.slice(4)
    if (checksum(text).some((byte, i) => byte !== plain[i])) {
      throw new Error('Invalid key, could not decrypt message(2)')
    }
    return text
  }

  /** Missing after `clear`. */
  get iv(): Uint8Array | undefined {
    return this.#iv
  }

  /** Missing after `clear`. */
  get key(): Uint8Array | undefined {
    return this.#key
  }

  encrypt(plaintext: Uint8Array | string): Uint8Array {
    return this.#cipher().encrypt(toBytes(plaintext))
  }

  decrypt(ciphertext: Uint8Array | string): Uint8Array {
    const bytes = toBytes(ciphertext)
    if (bytes.length === 0) throw new Error('Missing cipher text')
    return this.#cipher().decrypt(bytes)
  }

  encryptToHex(plaintext: Uint8Array | string): string {
    return bytesToHex(this.encrypt(plaintext))
  }

  encryptHex(plainhex: string): string {
    return bytesToHex(this.encrypt(hexToBytes(plainhex)))
  }

  decryptHex(cipher: string): string {
    return bytesToHex(this.decryptHexToBuffer(cipher))
  }

  decryptHexToBuffer(cipher: string): Uint8Array {
    return this.decrypt(fromCipherHex(cipher))
  }

  decryptHexToText(cipher: string, encoding: keyof typeof decoders = 'latin1'): string {
    return decoders[encoding](this.decryptHexToBuffer(cipher))
  }

  /** Removes the secret. Afterwards this cipher throws. */
  clear(): void {
    this.#iv = undefined
    this.#key = undefined
  }

  #cipher() {
    if (!this.#key || !this.#iv) throw new Error('The cipher has been cleared')
    return cbc(this.#key, this.#iv)
  }
}
