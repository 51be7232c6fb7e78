import type { ReactNode } from 'react'
import { LevelIcon } from './LevelIcon'
import styles from './Message.module.css'
import type { Level } from './NotificationActions'

/** A message that is part of the page and stays. */
export function Banner({ level = 'info', children }: { level?: Level; children: ReactNode }) {
  return (
    <div className={`${styles['banner']} ${styles[level]}`} role={level === 'error' ? 'alert' : undefined}>
      <LevelIcon level={level} />
      <div>{children}</div>
    </div>
  )
}
