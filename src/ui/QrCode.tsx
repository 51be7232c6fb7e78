import { QRCodeSVG } from 'qrcode.react'
import type { ReactNode } from 'react'
import styles from './QrCode.module.css'

/**
 * A QR code that holds exactly this text, black on white. Its white border is part of the picture: browsers that darken pages darken
 * backgrounds, and cameras fail to read a code without a border.
 */
export function QrCode({ text }: { text: string }): ReactNode {
  return <QRCodeSVG className={styles['code']} value={text} level="M" marginSize={2} aria-label={text} />
}
