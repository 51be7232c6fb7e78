import { Aes, key, type PrivateKey, PublicKey } from '@chainlib/ecc'
import { concatBytes } from '@noble/hashes/utils.js'
import type { WalletContent } from '../storage/walletDatabase'
import { BackupError, type BackupFault } from './BackupError'
import { codeUnits } from './codeUnits'
import { type Level, lzmaAlone } from './lzmaAlone'
import { splitBackup } from './splitBackup'

// A backup file has the public key of a key pair that was made for this file, then the compressed content, encrypted between
// that pair and the key of the wallet's password. Existing files depend on every step.

/**
 * `publicKey`: that of the wallet's password. Reads the file back, because it can become the only copy of the keys: throws a
 * `BackupError` if it could not be restored.
 */
export async function createWalletBackup(
  publicKey: string,
  content: WalletContent,
  level: Level = 1,
): Promise<Uint8Array> {
  const reader = PublicKey.fromStringOrThrow(publicKey)
  const writer = key.get_random_key()
  const json = JSON.stringify(content)
  const packed = lzmaAlone.compress(codeUnits.toBytes(json), level)
  const sealed = Aes.encrypt_with_checksum(writer, reader, '', packed)
  // Either private key opens the content with the public key of the other. That of the password is not here.
  const restored = unseal(writer, reader, sealed)
  if (JSON.stringify(restored) !== json) throw new BackupError('Error parsing wallet json')
  return concatBytes(writer.toPublicKey().toBuffer(), sealed)
}

/** `key`: that of the password that the wallet had when the file was made. */
export async function decryptWalletBackup(key: PrivateKey, file: Uint8Array): Promise<WalletContent> {
  const { writer, sealed } = attempt('Invalid backup file', () => splitBackup(file))
  return unseal(key, writer, sealed)
}

function unseal(own: PrivateKey, other: PublicKey, sealed: Uint8Array): WalletContent {
  const packed = attempt('invalid_decryption_key', () => Aes.decrypt_with_checksum(own, other, '', sealed))
  const bytes = attempt('Error decompressing wallet', () => lzmaAlone.decompress(packed))
  return attempt('Error parsing wallet json', () => readContent(codeUnits.toText(bytes)))
}

function attempt<Result>(reason: BackupFault, step: () => Result): Result {
  try {
    return step()
  } catch (cause) {
    throw new BackupError(reason, { cause })
  }
}

function readContent(json: string): WalletContent {
  const content: unknown = JSON.parse(json)
  if (!isContent(content)) throw new Error('These are not the records of a wallet')
  return content
}

function isContent(value: unknown): value is WalletContent {
  const isRecord = (row: unknown) => typeof row === 'object' && row !== null
  return isRecord(value) && Object.values({ ...value }).every(rows => Array.isArray(rows) && rows.every(isRecord))
}
