import { useText } from '@core/i18n/useText'
import type { ReloadReason } from '@core/missingFiles'
import { Button } from '../Button'
import { LevelIcon } from './LevelIcon'
import styles from './Message.module.css'
import { reloadPage } from './reloadPage'

/** Offers to load the page again once it lacks a file, such as after a release. What is typed is lost only if the user taps. */
export function ReloadOffer({ reason }: { reason: ReloadReason }) {
  const text = useText()
  return (
    <div className={styles['toast']}>
      <LevelIcon level="info" />
      {text(reason)}
      <Button onClick={reloadPage}>{text('app.load_again')}</Button>
    </div>
  )
}
