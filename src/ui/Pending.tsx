import type { ReactNode } from 'react'

interface PendingProps {
  /** Whether the value is still to come. */
  when: boolean
  className?: string | undefined
  /** The value. Until it is known, a text of about the same length. */
  children: ReactNode
}

/** Covers a value that is not known yet. Screen readers skip it. */
export function Pending({ when, className = '', children }: PendingProps) {
  if (!when) return children
  return (
    <span className={`skeleton ${className}`} aria-hidden="true">
      {children}
    </span>
  )
}
