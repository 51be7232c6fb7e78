import { QRCodeCanvas } from 'qrcode.react'
import type { ReactNode } from 'react'
import styles from './QrCode.module.css'

/**
 * A QR code that holds exactly this text, black on white, with the white border that cameras need. Browsers that darken pages leave a
 * canvas as it is: they darken other backgrounds, and some of them make the black of an SVG white.
 */
export function QrCode({ text }: { text: string }): ReactNode {
  return <QRCodeCanvas className={styles['code']} size={200} value={text} level="M" marginSize={2} aria-label={text} />
}
