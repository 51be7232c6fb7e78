import type { ReactNode } from 'react'
import { Head } from './Head'
import { Screen } from './Screen'
import styles from './Stage.module.css'

interface StageProps {
  /** The picture, which takes the free height, then words and buttons. */
  children: ReactNode
  /** Links to other pages, side by side. */
  tiles?: ReactNode
  /** The links are not usable yet. */
  isWaiting?: boolean
}

/** The page of a product with little to list: a picture fills it, and everything to tap is at the bottom. */
export function Stage({ children, tiles, isWaiting = false }: StageProps) {
  return (
    <Screen flush className={styles['stage']}>
      <Head className={styles['head']}>{children}</Head>
      {tiles && (
        <nav className="action-tiles" inert={isWaiting}>
          {tiles}
        </nav>
      )}
    </Screen>
  )
}
