import type { ReactNode } from 'react'
import styles from './OrderCard.module.css'

interface OrderCardProps {
  label: ReactNode
  /** The number that the order is about. */
  figure?: ReactNode
  /** Actions for the order, or its state. */
  end?: ReactNode
  entries: readonly { readonly label: string; readonly value: ReactNode }[]
}

/** An order of a product: an `<li>` with its leading figure, and its terms below. */
export function OrderCard({ label, figure, end, entries }: OrderCardProps) {
  return (
    <li className={styles['order']}>
      <header>
        <div>
          <div className={styles['label']}>{label}</div>
          {figure}
        </div>
        {end}
      </header>
      <dl>
        {entries.map(({ label, value }) => (
          <div key={label}>
            <dt>{label}</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
    </li>
  )
}
