import type { ReactNode } from 'react'
import styles from './Stage.module.css'

interface StageProps {
  /** The picture, which takes the free height, then words and buttons. */
  children: ReactNode
  /** Ways on, side by side. */
  tiles: ReactNode
}

/** The page of a product with little to list: a picture fills it, and everything to tap is at the bottom. */
export function Stage({ children, tiles }: StageProps) {
  return (
    <main className={`screen flush ${styles['stage']}`}>
      <header className={`head ${styles['head']}`} data-ground="ink">
        {children}
      </header>
      <nav className="action-tiles">{tiles}</nav>
    </main>
  )
}
