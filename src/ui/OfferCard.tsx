import type { ReactNode } from 'react'
import styles from './OfferCard.module.css'

interface OfferCardProps {
  label: string
  /** The number that the offer is about. */
  figure: ReactNode
  kind: string
  terms: readonly { readonly label: string; readonly value: ReactNode }[]
  /** The button or link that buys. */
  children: ReactNode
}

/** A product on sale, as an `<li>` with its leading figure and its terms. */
export function OfferCard({ label, figure, kind, terms, children }: OfferCardProps) {
  return (
    <li className={styles['offer']}>
      <p className={styles['lead']}>
        {label}
        <span className="amount hero">{figure}</span>
      </p>
      <p className={styles['kind']}>{kind}</p>
      <p className={styles['terms']}>
        {terms.map(({ label, value }) => (
          <span key={label}>
            {label} <strong>{value}</strong>
          </span>
        ))}
      </p>
      {children}
    </li>
  )
}
