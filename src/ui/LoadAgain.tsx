import { useText } from '@core/i18n/useText'
import { Button } from './Button'
import styles from './LoadAgain.module.css'

/** Stands where something could not be read, and reads it again. */
export function LoadAgain({ onRetry }: { onRetry(): void }) {
  const text = useText()
  return (
    <div className={styles['box']} role="alert">
      <p>{text('app.load_failed')}</p>
      <Button onClick={onRetry}>{text('app.load_again')}</Button>
    </div>
  )
}
