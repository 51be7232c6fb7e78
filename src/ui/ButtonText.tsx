import styles from './Button.module.css'
import { buttonWords } from './buttonWords'

interface ButtonTextProps {
  /** Fills the width of its container. */
  wide?: boolean
  children: string
}

/** Looks like a button, but has no action: screen readers read it as text. */
export function ButtonText({ wide = false, children }: ButtonTextProps) {
  return <span className={`${styles['button']} ${wide ? styles['wide'] : ''}`}>{buttonWords(children)}</span>
}
