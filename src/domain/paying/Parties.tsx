import type { ReactNode } from 'react'
import styles from './AccountSelectInput.module.css'

/** The head of a screen that moves money: from above, to below. One block, because they are read as one sentence. */
export function Parties({ children }: { children: ReactNode }) {
  return (
    <div className={`head ${styles['parties']}`} data-ground="ink">
      {children}
    </div>
  )
}
