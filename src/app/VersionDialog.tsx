import { appVersion } from '@core/config'
import { copyText } from '@core/copyText'
import { useText } from '@core/i18n/useText'
import { useStore } from '@core/useStore'
import { SettingsStore } from '@domain/settings/SettingsStore'
import { Button } from '@ui/Button'
import { Dialog } from '@ui/dialogs/Dialog'
import { DialogActions } from '@ui/dialogs/DialogActions'
import { LongField } from '@ui/fields/LongField'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { SafeHtml } from '@ui/messages/SafeHtml'
import { useState } from 'react'
import { isNewerVersion } from './isNewerVersion'
import styles from './VersionDialog.module.css'

const FORCED = '01'

/** Offers a newer version once, whenever the services announce it. The app installs nothing: the address opens in a browser. */
export function VersionDialog() {
  const text = useText()
  const version = useStore(SettingsStore, state => state.appVersion)
  const [closed, setClosed] = useState(false)
  const [copyFailed, setCopyFailed] = useState(false)
  if (!version || !isNewerVersion(version.version, appVersion)) return null

  const isForce = version.updateFlag === FORCED
  const close = () => setClosed(!isForce)
  const toUpdate = async () => {
    const copied = await copyText(version.downloadUrl)
    setCopyFailed(!copied)
    if (!copied) return
    NotificationActions.success(text('app.version_open_address'))
    close()
  }

  return (
    <Dialog
      open={!closed}
      title={text('app.version_title')}
      look="centred"
      className="unlock-wallet-window box-box-box box-trade-confirm"
      onClose={isForce ? undefined : close}
    >
      <p className={styles['version']}>{text('app.version_number', { version: version.version })}</p>
      <div className={styles['address']}>
        <LongField
          label={text('app.version_address')}
          value={version.downloadUrl}
          error={copyFailed ? text('app.version_copy_failed') : undefined}
          onFocus={event => event.currentTarget.select()}
        />
      </div>
      <SafeHtml html={version.versionContent} />
      <DialogActions>
        <Button disabled={isForce} onClick={close}>
          {text('btn_cancel')}
        </Button>
        <Button look="primary" onClick={toUpdate} autoFocus>
          {text('app.version_update')}
        </Button>
      </DialogActions>
    </Dialog>
  )
}
