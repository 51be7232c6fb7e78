import { QRCodeSVG } from 'qrcode.react'
import type { ReactNode } from 'react'
import styles from './QrCode.module.css'

/** A QR code that holds exactly this text. */
export function QrCode({ text }: { text: string }): ReactNode {
  return <QRCodeSVG className={styles['code']} data-ground="paper" value={text} level="M" aria-label={text} />
}
