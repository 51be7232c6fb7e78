import { useText } from '@core/i18n/useText'
import { Button } from '../Button'
import { LevelIcon } from './LevelIcon'
import styles from './Message.module.css'

/** Offers the new version, once the page needs a file that it has replaced. What is typed is lost only if the user taps. */
export function Replaced() {
  const text = useText()
  return (
    <div className={styles['toast']}>
      <LevelIcon level="info" />
      {text('app.replaced')}
      <Button onClick={() => location.reload()}>{text('app.load_again')}</Button>
    </div>
  )
}
