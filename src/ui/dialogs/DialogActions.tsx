import type { ReactNode } from 'react'
import styles from './Dialog.module.css'

/**
 * The buttons at the end of a dialog, the cancelling one first. In a sheet the user reaches them after everything else; in a
 * centred dialog they stay visible while a long text scrolls.
 */
export function DialogActions({ children }: { children: ReactNode }) {
  return <div className={`actions ${styles['actions']}`}>{children}</div>
}
