import { useState } from 'react'
import { flushSync } from 'react-dom'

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
    leave: (field: Field) => setLeft([...left, field]),
    /** Whether the form has no errors. They show when it returns, so that `focusMissing` finds their fields. */
    passes(): boolean {
      flushSync(() => setTried(true))
      return Object.values(errors).every(error => error === undefined)
    },
  }
}
