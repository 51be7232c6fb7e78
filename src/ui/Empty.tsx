import { useText } from '@core/i18n/useText'
import type { ReactNode } from 'react'
import styles from './Empty.module.css'

const tiles = {
  open: { fill: 'none', stroke: 'var(--tile-4)', strokeWidth: 1.75, strokeDasharray: '4 3' },
  bad: { fill: 'var(--bad)' },
}

interface EmptyProps {
  /** Default: a line that says that there is nothing yet. */
  children?: ReactNode
  /** `bad`: a red tile, for failures. Default: an outlined one. */
  tile?: keyof typeof tiles
}

export function Empty({ children, tile = 'open' }: EmptyProps) {
  const text = useText()
  const content = children ?? text('app.empty')
  return (
    <div className={styles['empty']}>
      <svg viewBox="0 0 124 82" aria-hidden="true">
        <path
          fill="var(--tile-1)"
          d="M31.2,2h26.9l-13.5,23.3h-26.9zM61.2,2h26.9l-13.5,23.3h-26.9zM91.2,2h26.9l-13.5,23.3h-26.9zM16.2,28h26.9l-13.5,23.3h-26.9zM76.2,28h26.9l-13.5,23.3h-26.9zM31.2,54h26.9l-13.5,23.3h-26.9zM61.2,54h26.9l-13.5,23.3h-26.9zM91.2,54h26.9l-13.5,23.3h-26.9z"
        />
        <path {...tiles[tile]} d="M46.2,28h26.9l-13.5,23.3h-26.9z" />
      </svg>
      {typeof content === 'string' ? <p>{content}</p> : content}
    </div>
  )
}
