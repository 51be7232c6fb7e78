import type { ReactNode } from 'react'
import styles from './Operation.module.css'

const cells = ['price', 'total', 'amount', 'time']

/** Placeholder for an order that is loading. */
export function OperationLoading(): ReactNode {
  return (
    <li className={`${styles['order']} ${styles['waiting']}`} aria-hidden="true">
      <strong className={`skeleton ${styles['market']}`} />
      {cells.map(cell => (
        <span key={cell} className="skeleton" />
      ))}
    </li>
  )
}
