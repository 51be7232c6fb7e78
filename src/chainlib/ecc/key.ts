import { bytesToHex, concatBytes, randomBytes } from '@noble/hashes/utils.js'
import { ChainConfig } from '../ChainConfig'
import { Address } from './Address'
import { Aes } from './Aes'
import { brainKey } from './brainKey'
import { hash } from './hash'
import { latin1 } from './latin1'
import { PrivateKey } from './PrivateKey'
import { PublicKey, pointForm } from './PublicKey'

/** Time for hashing a password, in milliseconds. An attacker needs as long for each guess on an equal device. */
const HASH_POWER_MILLS = 250
const DICTIONARY_WORDS = 49744

function stretch(seed: Uint8Array): { digest: Uint8Array; iterations: number } {
  let digest = seed
  let iterations = 0
  for (const start = performance.now(); performance.now() - start < HASH_POWER_MILLS; iterations++) {
    digest = hash.sha256(digest)
  }
  return { digest, iterations }
}

const check = (digest: Uint8Array) => bytesToHex(hash.sha256(digest).subarray(0, 4))

function normalize_brainKey(text: string): string {
  const normal = brainKey(text)
  if (!normal) throw new Error('empty brain key')
  return normal
}

/** Returns data about the device and the page. It is only mixed into bytes of the secure random source. */
function browserEntropy(): string {
  const host: Partial<Pick<typeof globalThis, 'screen' | 'navigator' | 'location' | 'history'>> = globalThis
  const { screen, navigator, location, history } = host
  const types = Array.from(navigator?.mimeTypes ?? [], type => `${type.description} ${type.type} ${type.suffixes} `)
  const gathered =
    `${new Date()} ${screen?.height} ${screen?.width} ${screen?.colorDepth} ` +
    ` ${screen?.availHeight} ${screen?.availWidth} ${screen?.pixelDepth}` +
    `${navigator?.language} ${location?.href} ${history?.length}${types.join('')}`
  console.info('INFO\tbrowserEntropy gathered')
  return `${gathered}${latin1.toText(new TextEncoder().encode(gathered))} ${new Date()}`
}

function random32ByteBuffer(entropy = browserEntropy()): Uint8Array {
  if (typeof entropy !== 'string') throw new Error('string required for entropy')
  if (entropy.length < 32) throw new Error('expecting at least 32 bytes of entropy')
  const { digest } = stretch(new TextEncoder().encode(entropy))
  return hash.sha256(concatBytes(digest, randomBytes(32)))
}

export const key = {
  normalize_brainKey,
  browserEntropy,
  random32ByteBuffer,

  get_random_key(entropy?: string): PrivateKey {
    return PrivateKey.fromBuffer(random32ByteBuffer(entropy))
  },

  /** Returns sixteen random words of a dictionary, which is a text with commas between the words. */
  suggest_brain_key(dictionary = ',', entropy?: string): string {
    const random = random32ByteBuffer(entropy)
    const words = dictionary.split(',')
    if (words.length !== DICTIONARY_WORDS) {
      throw new Error(`expecting ${DICTIONARY_WORDS} but got ${words.length} dictionary words`)
    }
    const view = new DataView(random.buffer, random.byteOffset)
    const chosen = Array.from(
      { length: 16 },
      (_, i) => words[Math.floor((DICTIONARY_WORDS * view.getUint16(2 * i) + 32768) / 65536)],
    )
    return normalize_brainKey(chosen.join(' '))
  },

  /** Returns one of the private keys that are derived from a brain key. */
  get_brainPrivateKey(text: string, sequence = 0): PrivateKey {
    if (sequence < 0) throw new Error('invalid sequence')
    return PrivateKey.fromBuffer(hash.sha256(hash.sha512(`${normalize_brainKey(text)} ${sequence}`)))
  },

  /** Returns a new cipher for a password, and the checksum with which `aes_private` creates the same cipher again. */
  aes_checksum(password: string): { aes_private: Aes; checksum: string } {
    if (typeof password !== 'string') throw new Error('password string required')
    const salt = bytesToHex(randomBytes(4))
    const { digest, iterations } = stretch(new TextEncoder().encode(salt + password))
    return { aes_private: Aes.fromSeed(digest), checksum: [iterations, salt, check(digest)].join(',') }
  },

  aes_private(password: string, key_checksum: string): Aes {
    const [iterations, salt, expected] = key_checksum.split(',')
    let digest: Uint8Array = new TextEncoder().encode(salt + password)
    for (let i = 0; i < Number(iterations); i++) digest = hash.sha256(digest)
    if (check(digest) !== expected) throw new Error('wrong password')
    return Aes.fromSeed(digest)
  },

  /** Returns all addresses of a public key that may have a balance on the chain. */
  addresses(pubkey: string, prefix = ChainConfig.address_prefix): string[] {
    const public_key = PublicKey.fromStringOrThrow(pubkey, prefix)
    return [
      Address.fromPublic(public_key, pointForm.uncompressed, 0).toString(prefix),
      Address.fromPublic(public_key, pointForm.compressed, 0).toString(prefix),
      Address.fromPublic(public_key, pointForm.uncompressed, 56).toString(prefix),
      Address.fromPublic(public_key, pointForm.compressed, 56).toString(prefix),
      public_key.toAddressString(prefix),
    ]
  },
}
