import { createCipheriv, createDecipheriv, createECDH } from 'node:crypto'
import { hash, keyBytes, keyOfSeed } from '../chain/signatures.ts'

const serviceSeed = 'sandbox service memo key'
/** The app encrypts its secure requests to this key. */
export const serviceKey = keyOfSeed(serviceSeed)

/** Decrypts a text from the owner of the public key `sender`. `reader` is the seed of the reader's private key. */
export function openEnvelope(cipher: string, sender: string, nonce: string, reader = serviceSeed): string {
  const { key, iv } = cipherOf(sender, nonce, reader)
  const decipher = createDecipheriv('aes-256-cbc', key, iv)
  let opened: Buffer
  try {
    opened = Buffer.concat([decipher.update(cipher, 'hex'), decipher.final()])
  } catch {
    throw new Error('the sealed text cannot be opened')
  }
  const text = opened.subarray(4)
  if (!check(text).equals(opened.subarray(0, 4))) throw new Error('the sealed text has a wrong checksum')
  return text.toString('utf8')
}

/** Encrypts a text to the owner of the public key `reader`. `sender` is the seed of the sender's private key. */
export function sealEnvelope(text: string, reader: string, nonce: string, sender = serviceSeed): string {
  const { key, iv } = cipherOf(reader, nonce, sender)
  const cipher = createCipheriv('aes-256-cbc', key, iv)
  const bytes = Buffer.from(text, 'utf8')
  return Buffer.concat([cipher.update(check(bytes)), cipher.update(bytes), cipher.final()]).toString('hex')
}

function check(text: Uint8Array): Buffer {
  return hash('sha256', text).subarray(0, 4)
}

/** Both sides derive the same key, each from its own private key and the other's public one. */
function cipherOf(other: string, nonce: string, seed: string): { readonly key: Buffer; readonly iv: Buffer } {
  const own = createECDH('secp256k1')
  own.setPrivateKey(hash('sha256', seed))
  const secret = hash('sha512', own.computeSecret(keyBytes(other))).toString('hex')
  const mixed = hash('sha512', nonce + secret)
  return { key: mixed.subarray(0, 32), iv: mixed.subarray(32, 48) }
}
