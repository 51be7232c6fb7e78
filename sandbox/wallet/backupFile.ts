import { createCipheriv, createDecipheriv, createECDH } from 'node:crypto'
import { compress, decompress } from 'lzma1'
import { hash, keyBytes } from '../chain/signatures.ts'
import type { storedWallet } from './storedWallet.ts'

/** `secret`: shared between a key that is made for one file, and the key derived from the wallet's password. */
function cipherOf(secret: Buffer): ['aes-256-cbc', Buffer, Buffer] {
  const digest = hash('sha512', hash('sha512', secret).toString('hex'))
  return ['aes-256-cbc', digest.subarray(0, 32), digest.subarray(32, 48)]
}

const checkOf = (packed: Uint8Array) => hash('sha256', packed).subarray(0, 4)

/** Creates the backup file that another phone makes of a stored wallet. */
export function makeBackupFile(stored: ReturnType<typeof storedWallet>): Buffer {
  const { wallet, private_keys, linked_accounts } = stored
  const keys = private_keys.map((key, at) => ({ id: at + 1, ...key }))
  const json = JSON.stringify({ wallet: [wallet], private_keys: keys, linked_accounts })
  const packed = Buffer.from(compress(Buffer.from(json), 1))
  // Other phones write the length as unknown.
  packed.fill(0xff, 5, 13)

  const pair = createECDH('secp256k1')
  pair.generateKeys()
  const cipher = createCipheriv(...cipherOf(pair.computeSecret(keyBytes(wallet.password_pubkey))))
  return Buffer.concat([
    pair.getPublicKey(null, 'compressed'),
    cipher.update(Buffer.concat([checkOf(packed), packed])),
    cipher.final(),
  ])
}

/** Decrypts a backup file as another phone does. Throws if the password is wrong. */
export function readBackupFile(file: Buffer, password: string): unknown {
  const reader = createECDH('secp256k1')
  reader.setPrivateKey(hash('sha256', password))
  const decipher = createDecipheriv(...cipherOf(reader.computeSecret(file.subarray(0, 33))))
  const plain = Buffer.concat([decipher.update(file.subarray(33)), decipher.final()])
  const packed = plain.subarray(4)
  if (!checkOf(packed).equals(plain.subarray(0, 4))) throw new Error('The backup is damaged')
  return JSON.parse(Buffer.from(decompress(packed)).toString())
}
