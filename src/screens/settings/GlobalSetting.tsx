import { useText } from '@core/i18n/useText'
import { Empty } from '@ui/Empty'
import { Screen } from '@ui/Screen'
import styles from './GlobalSetting.module.css'

/** Network error: says why the app cannot work. Default: because of this network. */
export default function GlobalSetting({ reason }: { reason?: string }) {
  const text = useText()
  return (
    <Screen className={`vertical-flex scroll ${styles['notice']}`}>
      <Empty tile="bad">
        <div className="settings_content">
          <h1>{text('app.network_error')}</h1>
          <hr />
          <p>{reason ?? text('app.network_error_reason')}</p>
        </div>
      </Empty>
    </Screen>
  )
}
