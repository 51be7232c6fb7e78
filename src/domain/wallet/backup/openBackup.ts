import { PrivateKey } from '@chainlib/ecc'
import type { PlainKey } from '@core/i18n/keys'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import type { WalletContent } from '../storage/walletDatabase'
import { askBackupWorker } from './askBackupWorker'

const reasons: Readonly<Record<string, PlainKey>> = {
  invalid_decryption_key: 'wallet_createErrMsg6',
  'Invalid backup file': 'wallet.backup_invalid',
  'Error decompressing wallet': 'wallet.backup_unpack',
  'Error parsing wallet json': 'wallet.backup_parse',
}

/** Throws with a text for the user. */
export async function openBackup(password: string, file: Uint8Array): Promise<WalletContent> {
  const privateKey = PrivateKey.fromSeed(password).toHex()
  try {
    return await askBackupWorker.open({ privateKey, file })
  } catch (cause) {
    const reason = cause instanceof Error ? reasons[cause.message] : undefined
    if (!reason) throw cause
    throw new UserError(text(reason), { cause })
  }
}
