import type { ComponentProps } from 'react'

interface HeadProps extends ComponentProps<'header'> {
  /** Shows the mosaic of the logo. For pages that introduce a product. */
  tiled?: boolean
}

/** The dark band at the top of a screen, with what the screen is about. */
export function Head({ tiled = false, className = '', ...rest }: HeadProps) {
  return <header {...rest} className={`head ${tiled ? 'tiled' : ''} ${className}`} data-ground="ink" />
}
