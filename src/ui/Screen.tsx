import type { ComponentProps } from 'react'

interface ScreenProps extends ComponentProps<'main'> {
  /** Lists and heads reach the edges of the column. */
  flush?: boolean
}

/** The content of an address, between the bars of the frame. It alone scrolls. */
export function Screen({ flush = false, className = '', ...rest }: ScreenProps) {
  return <main {...rest} className={`screen ${flush ? 'flush' : ''} ${className}`} />
}
