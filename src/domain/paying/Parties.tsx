import { Head } from '@ui/Head'
import type { ReactNode } from 'react'
import styles from './AccountSelectInput.module.css'

/** The head of a screen that moves money: the payer above the payee. */
export function Parties({ children }: { children: ReactNode }) {
  return <Head className={styles['parties']}>{children}</Head>
}
