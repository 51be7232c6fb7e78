import { PublicKey } from '@chainlib/ecc'

/** A backup begins with a public key. */
export const HEADER_LENGTH = 33

/** A file's own public key, and what is encrypted with it. Throws when the file does not begin as backups do. */
export function splitBackup(file: Uint8Array): { writer: PublicKey; sealed: Uint8Array } {
  const writer = PublicKey.fromBuffer(file.subarray(0, HEADER_LENGTH))
  return { writer, sealed: file.subarray(HEADER_LENGTH) }
}

/** Whether a file begins as backups do. Many others begin with zeros, which stand for no key. */
export function isBackup(file: Uint8Array): boolean {
  try {
    return splitBackup(file)
      .writer.toBuffer()
      .some(byte => byte !== 0)
  } catch {
    return false
  }
}
