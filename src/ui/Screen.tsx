import type { ComponentProps } from 'react'

interface ScreenProps extends ComponentProps<'main'> {
  /** Without side padding, for lists and heads that reach the edges. */
  flush?: boolean
}

/** The content of a page, between the bars of the frame. Only this element scrolls. */
export function Screen({ flush = false, className = '', ...rest }: ScreenProps) {
  return <main {...rest} className={`screen ${flush ? 'flush' : ''} ${className}`} />
}
