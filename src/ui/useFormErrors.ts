import { useState } from 'react'
import { flushSync } from 'react-dom'

/**
 * Delay in ms before the error of a left field shows. It moves what stands below, and a tap that ends after that misses the
 * button that it began on.
 */
const TAP_MS = 200

/**
 * Passes on a field's error once the user has left the field, and all errors once `passes` was called. The form computes
 * `errors` from its values.
 */
export function useFormErrors<Field extends string, Message extends string>(
  errors: Partial<Record<Field, Message | undefined>>,
) {
  const [left, setLeft] = useState<readonly Field[]>([])
  const [isTried, setTried] = useState(false)
  const shown = { ...errors }
  if (!isTried) for (const field in shown) if (!left.includes(field)) shown[field] = undefined
  return {
    shown,
    leave(field: Field): void {
      setTimeout(() => setLeft(current => [...current, field]), TAP_MS)
    },
    /** Whether the form has no errors. They show when it returns, so that `focusMissing` finds their fields. */
    passes(): boolean {
      flushSync(() => setTried(true))
      return Object.values(errors).every(error => error === undefined)
    },
  }
}
