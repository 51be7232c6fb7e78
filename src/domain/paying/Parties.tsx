import { Head } from '@ui/Head'
import type { ReactNode } from 'react'
import styles from './AccountSelectInput.module.css'

/** The head of a screen that moves money: from above, to below. One block, because they are read as one sentence. */
export function Parties({ children }: { children: ReactNode }) {
  return <Head className={styles['parties']}>{children}</Head>
}
