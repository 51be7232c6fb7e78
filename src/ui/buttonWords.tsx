import type { ReactNode } from 'react'

/** The words of a button in an element of their own, so that they can begin with a capital. Anything else stays as it is. */
export function buttonWords(children: ReactNode): ReactNode {
  return typeof children === 'string' ? <span className="words">{children}</span> : children
}
