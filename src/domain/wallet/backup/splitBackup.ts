import { PublicKey } from '@chainlib/ecc'

const PUBLIC_KEY_LENGTH = 33

/** A file's own public key, and what is encrypted with it. Throws when the file does not begin as backups do. */
export function splitBackup(file: Uint8Array): { writer: PublicKey; sealed: Uint8Array } {
  const writer = PublicKey.fromBuffer(file.subarray(0, PUBLIC_KEY_LENGTH))
  return { writer, sealed: file.subarray(PUBLIC_KEY_LENGTH) }
}
