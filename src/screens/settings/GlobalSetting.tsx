import { useText } from '@core/i18n/useText'
import { Empty } from '@ui/Empty'
import { Screen } from '@ui/Screen'
import type { ReactNode } from 'react'
import styles from './GlobalSetting.module.css'

interface GlobalSettingProps {
  /** Default: because of this network. */
  reason?: string
  children?: ReactNode
}

/** Network error: says why the app cannot work. */
export default function GlobalSetting({ reason, children }: GlobalSettingProps) {
  const text = useText()
  return (
    <Screen className={`vertical-flex scroll ${styles['notice']}`}>
      <Empty tile="bad">
        <div className="settings_content">
          <h1>{text('app.network_error')}</h1>
          <hr />
          <p>{reason ?? text('app.network_error_reason')}</p>
          {children}
        </div>
      </Empty>
    </Screen>
  )
}
