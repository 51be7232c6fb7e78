import { bytesToHex, concatBytes, randomBytes } from '@noble/hashes/utils.js'
import { ChainConfig } from '../ChainConfig'
import { Address } from './Address'
import { Aes } from './Aes'
import { brainKey } from './brainKey'
import { hash } from './hash'
import { latin1 } from './latin1'
import { PrivateKey } from './PrivateKey'
import { PublicKey } from './PublicKey'

/** How long passwords and entropy are hashed, in milliseconds: what a guess costs on a device of the same speed. */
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

/** Collects what the platform reveals of itself; a worker has less of it. It only adds to the secure random source. */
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

  /** Sixteen words of a dictionary whose entries are separated by commas. */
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

  /** A brain key stands for a sequence of keys. */
  get_brainPrivateKey(text: string, sequence = 0): PrivateKey {
    if (sequence < 0) throw new Error('invalid sequence')
    return PrivateKey.fromBuffer(hash.sha256(hash.sha512(`${normalize_brainKey(text)} ${sequence}`)))
  },

  /** A cipher that only the password opens again, and the text that `aes_private` needs besides the password. */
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

  /** Every address under which the chain may keep a balance for this key. */
  addresses(pubkey: string, prefix = ChainConfig.address_prefix): string[] {
    const public_key = PublicKey.fromStringOrThrow(pubkey, prefix)
    return [
      Address.fromPublic(public_key, false, 0).toString(prefix),
      Address.fromPublic(public_key, true, 0).toString(prefix),
      Address.fromPublic(public_key, false, 56).toString(prefix),
      Address.fromPublic(public_key, true, 56).toString(prefix),
      public_key.toAddressString(prefix),
    ]
  },
}
