import styles from './RowsLoading.module.css'
import { useText } from './text'

/** Placeholder rows for records or orders that are loading. */
export function RowsLoading() {
  const text = useText()
  return (
    <div role="status" aria-label={text('app.loading')}>
      {['1', '2', '3', '4', '5', '6'].map(row => (
        <div key={row} className={`skeleton ${styles['loading']}`} />
      ))}
    </div>
  )
}
