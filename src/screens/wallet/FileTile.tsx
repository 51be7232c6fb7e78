import type { BackupFile } from '@domain/wallet/backup/BackupStore'
import { FileLock2 } from 'lucide-react'
import styles from './FileTile.module.css'
import { useText } from './text'

/** Identifies a file. The digest shows in full, so that the user can compare two files. */
export function FileTile({ file: { name, contents, sha1 } }: { file: BackupFile }) {
  const text = useText()
  return (
    <div className={styles['tile']}>
      <FileLock2 className="icon" />
      <p className={styles['name']}>
        {name}
        <span>{text('keys.backup_size', { size: contents.length })}</span>
      </p>
      <p className={styles['digest']}>{text('keys.backup_sha1', { sha1 })}</p>
    </div>
  )
}
