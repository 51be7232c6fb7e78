import { useTimeout } from '@ui/useTimeout'
import { useEffect, useRef } from 'react'
import { readQr } from './readQr'
import styles from './Scan.module.css'

const PAUSE_MS = 2000

interface CameraViewProps {
  camera: MediaStream | undefined
  onCode(text: string): void
}

/** The picture of the camera, scanned for a QR code every two seconds until there is one. */
export function CameraView({ camera, onCode }: CameraViewProps) {
  const later = useTimeout()
  const view = useRef<HTMLVideoElement>(null)
  useEffect(() => {
    if (view.current && camera) view.current.srcObject = camera
  }, [camera])

  const look = async (video: HTMLVideoElement) => {
    const code = await readQr(video, video.videoWidth, video.videoHeight).catch(error =>
      console.warn('The camera’s picture was not read', error),
    )
    if (code) onCode(code)
    else later(PAUSE_MS, () => look(video))
  }
  return (
    <main className={styles['camera']} data-ground="ink">
      <video ref={view} autoPlay muted playsInline onLoadedData={event => look(event.currentTarget)} />
      <div className={styles['frame']}>
        <svg viewBox="0 0 100 100" aria-hidden="true">
          <path
            vectorEffect="non-scaling-stroke"
            d="M1 22V9a8 8 0 0 1 8-8h13M78 1h13a8 8 0 0 1 8 8v13M99 78v13a8 8 0 0 1-8 8H78M22 99H9a8 8 0 0 1-8-8V78"
          />
        </svg>
      </div>
    </main>
  )
}
