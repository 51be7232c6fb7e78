/** The step at which a file failed: its header, the password, the compression, the records. */
export type BackupFault =
  'Invalid backup file' | 'invalid_decryption_key' | 'Error decompressing wallet' | 'Error parsing wallet json'

/** A file could not be opened as a backup, or a new one could not be read back. */
export class BackupError extends Error {
  override readonly name = 'BackupError'
  readonly reason: BackupFault

  constructor(reason: BackupFault, options?: ErrorOptions) {
    super(reason, options)
    this.reason = reason
  }
}
