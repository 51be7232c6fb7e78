import type { ComponentProps, ReactNode } from 'react'
import { Link } from 'react-router'
import styles from './Button.module.css'

interface ButtonLook {
  look?: 'primary' | 'buy' | 'sell' | undefined
  /** As wide as its place. */
  wide?: boolean
}

type ButtonLinkProps = ButtonLook &
  (
    | Omit<ComponentProps<typeof Link>, 'className'>
    /** An address outside the app. */
    | { href: string; children: ReactNode }
  )

/** Leads to another address, and looks like a button. */
export function ButtonLink({ look, wide = false, ...rest }: ButtonLinkProps) {
  const className = `${styles['button']} ${look ? styles[look] : ''} ${wide ? styles['wide'] : ''}`
  return 'to' in rest ? <Link {...rest} className={className} /> : <a {...rest} className={className} />
}
