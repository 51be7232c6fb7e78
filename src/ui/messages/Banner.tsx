import type { ReactNode } from 'react'
import { LevelIcon } from './LevelIcon'
import type { Level } from './NotificationActions'

/** What the reader has to know here. Part of the page, and stays. */
export function Banner({ level = 'info', children }: { level?: Level; children: ReactNode }) {
  return (
    <div className={`banner ${level}`} role={level === 'error' ? 'alert' : undefined}>
      <LevelIcon level={level} />
      <div>{children}</div>
    </div>
  )
}
