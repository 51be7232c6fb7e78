import { saveFile } from '@core/files'
import { useStore } from '@core/useStore'
import { wayBackTo } from '@core/wayBack'
import { useAccountsOfWallet } from '@domain/accounts/useAccountsOfWallet'
import { useAccount } from '@domain/live/useChainObject'
import { AccountStore } from '@domain/user/AccountStore'
import { type BackupFile, BackupStore } from '@domain/wallet/backup/BackupStore'
import { makeBackup } from '@domain/wallet/backup/makeBackup'
import { PrivateKeyStore } from '@domain/wallet/keys/PrivateKeyStore'
import { setBackupDate, WalletDb } from '@domain/wallet/WalletDb'
import { Button } from '@ui/Button'
import { ignoreHeldKey } from '@ui/ignoreHeldKey'
import { Banner } from '@ui/messages/Banner'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { Screen } from '@ui/Screen'
import { useTask } from '@ui/useTask'
import { useState } from 'react'
import { useNavigate } from 'react-router'
import { FileTile } from './FileTile'
import { needsWallet } from './needsWallet'
import { text, useText } from './text'

export default needsWallet(Backup)

function Backup() {
  const text = useText()
  const navigate = useNavigate()
  const hasWallet = useStore(WalletDb, ({ wallet }) => Boolean(wallet))
  const keys = useStore(PrivateKeyStore, state => state.keys)
  const latest = useStore(BackupStore, state => state.file)
  // A file of another wallet, or from before the latest key, would not bring back what is here now.
  const file = latest?.source?.keys === keys ? latest : undefined
  const making = useTask(makeBackup)
  const [downloaded, setDownloaded] = useState<BackupFile>()
  const saving = useTask(async (saved: BackupFile) => {
    const url = await save(saved)
    if (!url) setDownloaded(saved)
  })
  const error = making.error ?? saving.error
  return (
    <Screen>
      <div className="form">
        {file && <FileTile file={file} />}
        {file && <Banner level="warning">{text('keys.backup_secret')}</Banner>}
        {hasWallet && !file && <p>{text('wallet_backupDescription')}</p>}
        {hasWallet && <OpenedAccounts />}
        {error && <Banner level="error">{error}</Banner>}
        {file && (
          // Screen readers have to speak that the file is not saved yet.
          <Button
            look="primary"
            wide
            autoFocus
            busy={saving.busy}
            onKeyDown={ignoreHeldKey}
            onClick={() => saving.run(file)}
          >
            {text('wallet_backup_download')}
          </Button>
        )}
        {file && file === downloaded && <p role="status">{text('keys.in_downloads')}</p>}
        {hasWallet && !file && (
          <Button look="primary" wide busy={making.busy} onClick={making.run}>
            {text('wallet_backup')}
          </Button>
        )}
        {!hasWallet && (
          <>
            <p>{text('wallet.none_yet')}</p>
            <Button wide onClick={() => navigate('/settings/import-key', { state: wayBackTo('/settings/backup') })}>
              {text('wallet_importKey')}
            </Button>
            <Button wide onClick={() => navigate('/settings/import-backup', { state: wayBackTo('/settings/backup') })}>
              {text('wallet_importBackup')}
            </Button>
          </>
        )}
      </div>
    </Screen>
  )
}

/**
 * Names the accounts that the keys in the wallet open, and warns if the current one is not among them. Without a current account it
 * names none: others can have made them.
 */
function OpenedAccounts() {
  const text = useText()
  const accounts = useAccountsOfWallet()
  const current = useStore(AccountStore, state => state.currentAccount)
  const account = useAccount(current)
  // A new account is on the chain some seconds after its registration.
  if (!accounts || !current || !account) return null
  return (
    <>
      <p>{text('keys.opens', { accounts: accounts.join(', ') || '--' })}</p>
      {!accounts.includes(current) && (
        <Banner level="warning">{text('keys.lack_account', { account: current })}</Banner>
      )}
    </>
  )
}

/** Returns the URL of the file, or undefined if the browser has downloaded it. */
async function save({ name, contents, source }: BackupFile): Promise<string | undefined> {
  const url = await saveFile(name, contents)
  // The file is complete, also if the phone has closed the databases.
  if (source) await setBackupDate(source).catch(error => console.warn('The date of the backup is not stored', error))
  if (url) NotificationActions.success(text('keys.backup_saved', { url }))
  return url
}
