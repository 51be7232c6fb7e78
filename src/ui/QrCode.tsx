import { encodeQR } from 'qr'
import { type ReactNode, useMemo } from 'react'
import styles from './QrCode.module.css'

/**
 * A QR code that holds exactly this text, black on white, with the white border that cameras need. It is an image because browsers
 * can darken an SVG, and can lose the content of a canvas while the user is in another app.
 */
export function QrCode({ text }: { text: string }): ReactNode {
  const image = useMemo(() => encodeQR(text, 'data-url', { border: 2, scale: 8 }), [text])
  return <img className={styles['code']} src={image} alt={text} draggable={false} />
}
