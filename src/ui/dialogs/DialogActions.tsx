import type { ReactNode } from 'react'
import styles from './Dialog.module.css'

/** The buttons at the end of a dialog, the cancelling one first. They stay visible while a long sheet scrolls. */
export function DialogActions({ children }: { children: ReactNode }) {
  return <div className={`actions ${styles['actions']}`}>{children}</div>
}
