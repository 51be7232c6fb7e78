import { useText } from '@core/i18n/useText'
import type { BackupFile } from '@domain/wallet/backup/BackupStore'
import { FileLock2 } from 'lucide-react'
import styles from './FileTile.module.css'

/** Identifies a file. The digest shows in full, so that the user can compare two files. */
export function FileTile({ file: { name, contents, sha1 } }: { file: BackupFile }) {
  const text = useText()
  return (
    <div className={styles['tile']}>
      <FileLock2 className="icon" />
      <p className={styles['name']}>
        {name}
        <span>{text('wallet.backup_size', { size: contents.length })}</span>
      </p>
      <p className={styles['digest']}>{text('wallet.backup_sha1', { sha1 })}</p>
    </div>
  )
}
