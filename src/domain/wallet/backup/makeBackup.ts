import { ChainConfig } from '@chainlib/ChainConfig'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { PrivateKeyStore } from '../keys/PrivateKeyStore'
import { iDB } from '../storage/database'
import { WalletDb } from '../WalletDb'
import { askBackupWorker } from './askBackupWorker'
import { BackupActions } from './BackupActions'
import { BackupError } from './BackupError'
import { backupName } from './backupName'

/** Makes a file of the open wallet and hands it to the store. */
export async function makeBackup(): Promise<void> {
  const { wallet } = WalletDb.getState()
  const { chain_id: chainId, wallet_name: name } = iDB
  if (!wallet || chainId === undefined || !name) throw new UserError(text('wallet.missing'))
  // Before the records are read: a key that is stored after this line may be missing in the file, which then counts as
  // outdated.
  const { keys } = PrivateKeyStore.getState()
  const content = await iDB.backup()
  const contents = await askBackupWorker
    .seal({ publicKey: wallet.password_pubkey, content, address_prefix: ChainConfig.address_prefix })
    .catch(cause => {
      throw cause instanceof BackupError ? new UserError(text('wallet.backup_unsound'), { cause }) : cause
    })
  BackupActions.incomingBuffer({ name: backupName(name), contents, source: { chainId, wallet: name, keys } })
}
