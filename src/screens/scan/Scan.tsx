import { useText } from '@core/i18n/useText'
import { AlertDialog } from '@ui/dialogs/AlertDialog'
import { Empty } from '@ui/Empty'
import { Screen } from '@ui/Screen'
import { useTimeout } from '@ui/useTimeout'
import { useState } from 'react'
import { useLocation, useNavigate } from 'react-router'
import { CameraView } from './CameraView'
import { PictureView } from './PictureView'
import styles from './Scan.module.css'
import { useCamera } from './useCamera'

/** `location.state` may hold a `url` to open with the scanned text, which it gets as `cqcode`. */
export default function Scan() {
  const text = useText()
  const camera = useCamera()
  const { state } = useLocation()
  const navigate = useNavigate()
  const later = useTimeout()
  const [code, setCode] = useState<string>()
  const show = (found: string) =>
    // Does nothing if the user has left the scanner.
    later(0, () => {
      if (typeof state?.url === 'string') navigate(state.url, { state: { cqcode: found } })
      else setCode(found)
    })

  return (
    <>
      <header className="for-screen-readers">
        <h1>{text('scan_title')}</h1>
      </header>
      {camera === null ? <WithoutCamera onCode={show} /> : <CameraView camera={camera} onCode={show} />}
      <AlertDialog open={code !== undefined} action={[{ label: text('btn_ok'), run: () => setCode(undefined) }]}>
        <p className={styles['code']}>{code}</p>
      </AlertDialog>
    </>
  )
}

function WithoutCamera({ onCode }: { onCode(text: string): void }) {
  const text = useText()
  // Web views of iPhones may have no camera.
  if (/iphone/i.test(navigator.userAgent)) return <PictureView onCode={onCode} />
  return (
    <Screen>
      <Empty tile="bad">
        <p role="alert" className="words">
          {text('scan_noCamera')}
        </p>
      </Empty>
    </Screen>
  )
}
