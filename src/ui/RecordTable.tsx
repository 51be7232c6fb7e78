import type { ReactNode } from 'react'
import { Digits } from './Digits'
import { Empty } from './Empty'
import styles from './RecordTable.module.css'

interface RecordTableProps {
  heads: readonly string[]
  /** Undefined while they are loading. */
  rows: readonly (readonly string[])[] | undefined
  /** Whether the texts of this column are amounts. Counted from 0. */
  isAmount(column: number): boolean
  /** Shown if there are no rows. Default: a text that says so. */
  empty?: ReactNode
}

/** A ledger in columns. Records have no ids and their rows no state, so the index of a row is its key. */
export function RecordTable({ heads, rows, isAmount, empty = <Empty /> }: RecordTableProps) {
  return (
    <>
      <div className={styles['scroll']}>
        <table className={`figures ${styles['records']}`}>
          <thead>
            <tr>
              {heads.map(head => (
                <th key={head}>{head}</th>
              ))}
            </tr>
          </thead>
          <tbody>
            {[...(rows ?? waiting).entries()].map(([index, cells]) => (
              <tr key={index} aria-hidden={!rows}>
                {heads.map((head, column) => (
                  <td key={head} className={isAmount(column) ? styles['amount'] : ''}>
                    {!rows && <span className={`skeleton ${styles['waiting']}`} />}
                    {isAmount(column) ? <Digits>{cells[column] ?? ''}</Digits> : cells[column]}
                  </td>
                ))}
              </tr>
            ))}
          </tbody>
        </table>
      </div>
      {rows?.length === 0 && empty}
    </>
  )
}

const waiting: readonly (readonly string[])[] = Array.from({ length: 6 }, () => [])
