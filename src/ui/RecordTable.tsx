import { Children, type ReactNode } from 'react'
import styles from './RecordTable.module.css'

interface RecordTableProps {
  heads: readonly string[]
  rows: readonly (readonly ReactNode[])[]
}

/** A ledger in three columns. Records have no ids and their rows no state, so the index of a row is its key. */
export function RecordTable({ heads, rows }: RecordTableProps): ReactNode {
  return (
    <table className={`figures ${styles['records']}`}>
      <thead>
        <tr>
          {heads.map(head => (
            <th key={head}>{head}</th>
          ))}
        </tr>
      </thead>
      <tbody>
        {[...rows.entries()].map(([index, cells]) => (
          <tr key={index}>
            {Children.map(cells, cell => (
              <td>{cell}</td>
            ))}
          </tr>
        ))}
      </tbody>
    </table>
  )
}
