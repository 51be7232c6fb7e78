import type { ComponentProps } from 'react'
import styles from './Button.module.css'
import { buttonWords } from './buttonWords'
import { LoadingMark } from './LoadingMark'

interface ButtonProps extends Omit<ComponentProps<'button'>, 'className'> {
  /** Outlined without one. `primary`: the one thing to do here. `soft`: many of a kind in a list. */
  look?: 'primary' | 'soft' | 'danger' | 'buy' | 'sell' | undefined
  /** As wide as its place. */
  wide?: boolean
  /** Its task is under way: a tap does nothing. */
  busy?: boolean | undefined
}

export function Button({ look, wide = false, busy, children, onClick, ...rest }: ButtonProps) {
  return (
    <button
      type="button"
      {...rest}
      className={`${styles['button']} ${look ? styles[look] : ''} ${wide ? styles['wide'] : ''}`}
      aria-busy={busy}
      aria-disabled={busy || rest['aria-disabled']}
      // A keyboard still reaches it; a form must not be sent a second time.
      onClick={busy ? event => event.preventDefault() : onClick}
    >
      {buttonWords(children)}
      {busy && <LoadingMark className={styles['mark']} />}
    </button>
  )
}
