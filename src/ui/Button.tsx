import type { ComponentProps } from 'react'
import { LoadingMark } from './LoadingMark'

interface ButtonProps extends ComponentProps<'button'> {
  /** Outlined without one. `primary`: the one thing to do here. `soft`: many of a kind in a list. */
  look?: 'primary' | 'soft' | 'danger' | 'buy' | 'sell' | undefined
  /** As wide as its place. */
  wide?: boolean
  /** Its task is under way: a tap does nothing. */
  busy?: boolean | undefined
}

export function Button({ look = undefined, wide, busy, className = '', children, onClick, ...rest }: ButtonProps) {
  return (
    <button
      type="button"
      {...rest}
      className={`button ${look ?? ''} ${wide ? 'wide' : ''} ${className}`}
      aria-busy={busy}
      aria-disabled={busy}
      // A keyboard still reaches it; a form must not be sent a second time.
      onClick={busy ? event => event.preventDefault() : onClick}
    >
      {children}
      {busy && <LoadingMark />}
    </button>
  )
}
