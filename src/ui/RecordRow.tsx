import type { ReactNode } from 'react'
import styles from './RecordRow.module.css'

interface RecordEntry {
  readonly label: string
  readonly value: ReactNode
  /** Emphasised, as type and amount are. */
  readonly leads?: boolean
}

/** A record of a ledger: an `<li>` with labels and values in two columns, in reading order. */
export function RecordRow({ entries }: { entries: readonly RecordEntry[] }) {
  return (
    <li className={styles['row']}>
      {entries.map(
        ({ label }, index) =>
          index % 2 === 0 && (
            <div key={label} className={styles['line']}>
              {entries.slice(index, index + 2).map(({ label, value, leads }) => (
                <span key={label}>
                  {label} {leads ? <strong>{value}</strong> : value}
                </span>
              ))}
            </div>
          ),
      )}
    </li>
  )
}
