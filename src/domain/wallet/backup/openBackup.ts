import { PrivateKey } from '@chainlib/ecc'
import type { PlainKey } from '@core/i18n/keys'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import type { WalletContent } from '../storage/walletDatabase'
import { askBackupWorker } from './askBackupWorker'
import { BackupError, type BackupFault } from './BackupError'

const reasons: Readonly<Record<BackupFault, PlainKey>> = {
  invalid_decryption_key: 'wallet_createErrMsg6',
  'Invalid backup file': 'wallet.backup_invalid',
  'Error decompressing wallet': 'wallet.backup_unpack',
  'Error parsing wallet json': 'wallet.backup_parse',
}

/** Decrypts a backup file. Throws a `UserError` for a wrong password or a damaged file. */
export async function openBackup(password: string, file: Uint8Array): Promise<WalletContent> {
  const privateKey = PrivateKey.fromSeed(password).toHex()
  try {
    return await askBackupWorker.open({ privateKey, file })
  } catch (cause) {
    throw cause instanceof BackupError ? new UserError(text(reasons[cause.reason]), { cause }) : cause
  }
}
