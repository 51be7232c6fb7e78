import { useText } from '@core/i18n/useText'
import styles from './Loading.module.css'

/** The whole page waits. */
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
