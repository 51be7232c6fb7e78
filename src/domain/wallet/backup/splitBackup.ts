import { PublicKey } from '@chainlib/ecc'

/** Length of the public key at the beginning of a backup. */
export const HEADER_LENGTH = 33

/** Splits a backup into its public key and its encrypted content. Throws if it does not begin with a public key. */
export function splitBackup(file: Uint8Array): { writer: PublicKey; sealed: Uint8Array } {
  const writer = PublicKey.fromBuffer(file.subarray(0, HEADER_LENGTH))
  return { writer, sealed: file.subarray(HEADER_LENGTH) }
}

/** Whether a file begins like a backup. Many other files begin with zeros, which are not a key. */
export function isBackup(file: Uint8Array): boolean {
  try {
    return splitBackup(file)
      .writer.toBuffer()
      .some(byte => byte !== 0)
  } catch {
    return false
  }
}
