import { SkeletonRows } from '@ui/SkeletonRows'
import { memo, useCallback, useLayoutEffect, useRef } from 'react'
import styles from './OrderBook.module.css'
import { useText } from './text'
import { ROW_PX, useVisibleRows } from './useVisibleRows'

export interface BookEntry<Order> {
  readonly order: Order
  /** Unique in the list. */
  readonly key: string
  readonly cells: readonly [string, string, string]
  /** The width of the bar behind the texts, in percent. */
  readonly depth?: number
}

interface OrderBookProps<Order> {
  side: 'bids' | 'asks'
  /** Entries, the best one first. Undefined until they are known. */
  entries: readonly BookEntry<Order>[] | undefined
  /** Whether the best entry is at the bottom. */
  upwards?: boolean
  onPick(order: Order): void
}

/** One side of an order book. It opens at the best price; after that only the user scrolls it. */
export function OrderBook<Order>({ side, entries, upwards = false, onPick }: OrderBookProps<Order>) {
  const text = useText()
  const { ref, from, to } = useVisibleRows()
  const shown = useRef({ entries, onPick })
  useLayoutEffect(() => {
    shown.current = { entries, onPick }
  })
  const pick = useCallback((index: number) => {
    const { entries, onPick } = shown.current
    const entry = entries?.[index]
    if (entry) onPick(entry.order)
  }, [])
  const look = `${styles['book']} ${styles[side]} ${upwards ? styles['upwards'] : ''}`
  if (!entries) {
    return (
      <div className={look} ref={ref}>
        <SkeletonRows rows={12} row={waiting} />
      </div>
    )
  }
  const end = Math.min(to, entries.length)
  const [firstRoom, secondRoom] = [0, 1].map(column => roomFor(entries.map(({ cells }) => cells[column] ?? '')))
  const rows = entries
    .slice(from, end)
    .map(({ key, cells: [first, second, third], depth }, index) => (
      <Row key={key} {...{ first, second, third, depth, firstRoom, secondRoom }} index={from + index} onPick={pick} />
    ))
  const [above, below] = upwards ? [entries.length - end, from] : [from, entries.length - end]
  return (
    <div className={look} ref={ref}>
      {entries.length === 0 && <p className={styles['none']}>{text('account_no_orders')}</p>}
      <div style={{ paddingTop: above * ROW_PX, paddingBottom: below * ROW_PX }}>{upwards ? rows.reverse() : rows}</div>
    </div>
  )
}

/** Returns the longest text of a column, with zeros for its digits, so that it stays the same while they change. */
function roomFor(texts: readonly string[]): string {
  return texts.reduce((longest, text) => (text.length > longest.length ? text : longest), '').replace(/\d/g, '0')
}

const waiting = (
  <li className={`${styles['row']} ${styles['waiting']}`}>
    <span className="skeleton" />
    <span className="skeleton" />
  </li>
)

interface RowProps {
  first: string
  second: string
  third: string
  depth: number | undefined
  firstRoom: string | undefined
  secondRoom: string | undefined
  index: number
  onPick(index: number): void
}

/** Takes its texts one by one, so that it renders again only when one of them has changed. */
const Row = memo(function Row(props: RowProps) {
  const { first, second, third, depth = 0, firstRoom, secondRoom, index, onPick } = props
  return (
    <button
      type="button"
      className={styles['row']}
      style={{ backgroundSize: `${depth}% 100%` }}
      onClick={() => onPick(index)}
    >
      <span data-room={firstRoom}>{first}</span>
      <span data-room={secondRoom}>{second}</span>
      <span>{third}</span>
    </button>
  )
})
