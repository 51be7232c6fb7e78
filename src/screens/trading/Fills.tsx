import type { FillOrder } from '@domain/money/orders/FillOrder'
import { SkeletonRows } from '@ui/SkeletonRows'
import { memo } from 'react'
import styles from './Fills.module.css'
import { useText } from './text'

export interface FillColumn {
  readonly head: string
  cell(fill: FillOrder): string
}

interface FillsProps {
  /** Undefined until they are known. */
  fills: readonly FillOrder[] | undefined
  /** The first one has the colour of the side. */
  columns: readonly FillColumn[]
  /** The side whose prices are green. */
  green: 'bids' | 'asks'
}

/** Trades, one in a row. */
export function Fills({ fills, columns, green }: FillsProps) {
  const text = useText()
  return (
    <>
      <p className={`${styles['row']} ${styles['heads']}`}>
        {columns.map(({ head }) => (
          <span key={head}>{head}</span>
        ))}
      </p>
      {fills?.length === 0 && <p className={styles['none']}>{text('app.empty')}</p>}
      <div className={styles['fills']}>
        {fills ? (
          <ul>
            {fills.map(fill => (
              <Row
                key={fill.id}
                isGreen={fill.isBid === (green === 'bids')}
                texts={columns.map(({ cell }) => cell(fill)).join('\n')}
              />
            ))}
          </ul>
        ) : (
          <SkeletonRows rows={12} row={waiting} />
        )}
      </div>
    </>
  )
}

const waiting = (
  <li className={`${styles['row']} ${styles['waiting']}`}>
    <span className="skeleton" />
    <span className="skeleton" />
  </li>
)

/** `texts`: joined by line breaks, so that the row renders again only when they change. */
const Row = memo(function Row({ texts, isGreen }: { texts: string; isGreen: boolean }) {
  return (
    <li className={`${styles['row']} ${isGreen ? styles['green'] : styles['red']}`}>
      {texts.split('\n').map((text, column) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: columns never change places
        <span key={column}>{text}</span>
      ))}
    </li>
  )
})
