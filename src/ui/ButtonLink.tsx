import type { ComponentProps, ReactNode } from 'react'
import { Link } from 'react-router'
import styles from './Button.module.css'
import { buttonWords } from './buttonWords'

interface ButtonLook {
  look?: 'primary' | 'buy' | 'sell' | undefined
  /** Fills the width of its container. */
  wide?: boolean
}

type ButtonLinkProps = ButtonLook &
  (
    | Omit<ComponentProps<typeof Link>, 'className'>
    /** An address outside the app. */
    | { href: string; children: ReactNode }
  )

/** Leads to another address, and looks like a button. */
export function ButtonLink({ look, wide = false, children, ...rest }: ButtonLinkProps) {
  const className = `${styles['button']} ${look ? styles[look] : ''} ${wide ? styles['wide'] : ''}`
  const words = buttonWords(children)
  if (!('to' in rest)) {
    return (
      <a {...rest} className={className}>
        {words}
      </a>
    )
  }
  return (
    <Link {...rest} className={className}>
      {words}
    </Link>
  )
}
