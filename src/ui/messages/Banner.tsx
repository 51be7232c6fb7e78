import type { ReactNode } from 'react'
import { LevelIcon } from './LevelIcon'
import styles from './Message.module.css'
import type { Level } from './NotificationActions'

/** Screen readers speak these when they appear. */
const roles: Partial<Record<Level, string>> = { error: 'alert', success: 'status' }

/** A message that is part of the page and stays. */
export function Banner({ level = 'info', children }: { level?: Level; children: ReactNode }) {
  return (
    <div className={`${styles['banner']} ${styles[level]}`} role={roles[level]}>
      <LevelIcon level={level} />
      <div>{children}</div>
    </div>
  )
}
