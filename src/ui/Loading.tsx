import { useText } from '@core/i18n/useText'
import styles from './Loading.module.css'

/** Loading state of a whole page. */
export function Loading() {
  const text = useText()
  return (
    <div className={`loading vertical-horizontal-center ${styles['loading']}`}>
      <svg viewBox="0 0 100 100" role="img" aria-label={text('app.loading')}>
        <circle cx="50" cy="50" r="46.5" />
      </svg>
    </div>
  )
}
