import type { ComponentProps } from 'react'

interface HeadProps extends ComponentProps<'header'> {
  /** The mosaic shows through. Only where a product introduces itself. */
  tiled?: boolean
}

/** The ink band that opens a screen: who, how much, what now. */
export function Head({ tiled = false, className = '', ...rest }: HeadProps) {
  return <header {...rest} className={`head ${tiled ? 'tiled' : ''} ${className}`} data-ground="ink" />
}
