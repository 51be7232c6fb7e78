import type { ComponentProps } from 'react'
import styles from './Button.module.css'
import { buttonWords } from './buttonWords'
import { LoadingMark } from './LoadingMark'

interface ButtonProps extends Omit<ComponentProps<'button'>, 'className'> {
  /** Default: outlined. `primary`: the main action of a screen. `soft`: for lists. */
  look?: 'primary' | 'soft' | 'danger' | 'buy' | 'sell' | undefined
  /** Fills the width of its container. */
  wide?: boolean
  /** While the button's task runs. A tap then does nothing. */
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
      // Not `disabled`, which would take the focus away. A form must not be sent a second time.
      onClick={busy ? event => event.preventDefault() : onClick}
    >
      {buttonWords(children)}
      {busy && <LoadingMark className={styles['mark']} />}
    </button>
  )
}
