import type { ComponentProps } from 'react'
import { Link } from 'react-router'
import styles from './Button.module.css'

interface ButtonLinkProps extends Omit<ComponentProps<typeof Link>, 'className'> {
  look?: 'primary' | undefined
  /** As wide as its place. */
  wide?: boolean
}

/** Leads to another address, and looks like a button. */
export function ButtonLink({ look, wide = false, ...rest }: ButtonLinkProps) {
  return <Link {...rest} className={`${styles['button']} ${look ? styles[look] : ''} ${wide ? styles['wide'] : ''}`} />
}
