import type { ReactNode } from 'react'
import { Digits } from './Digits'
import styles from './RecordRow.module.css'

export interface RecordEntry {
  readonly label: string
  readonly value: ReactNode
  /** Emphasised, as type and amount are. */
  readonly leads?: boolean
  /** The text in `value` is an amount. */
  readonly isAmount?: boolean
}

/** A record of a ledger: an `<li>` with labels and values in two columns, in reading order. */
export function RecordRow({ entries }: { entries: readonly RecordEntry[] }) {
  return (
    <li className={styles['row']}>
      {entries.map(
        ({ label }, index) =>
          index % 2 === 0 && (
            <div key={label} className={styles['line']}>
              {entries.slice(index, index + 2).map(({ label, value, leads, isAmount }) => {
                const shown = isAmount && typeof value === 'string' ? <Digits>{value}</Digits> : value
                return (
                  <span key={label}>
                    {label} {leads ? <strong>{shown}</strong> : <b>{shown}</b>}
                  </span>
                )
              })}
            </div>
          ),
      )}
    </li>
  )
}
