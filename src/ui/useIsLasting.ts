import { useEffect, useState } from 'react'

/** Returns whether a condition has held for some time without a break. With `hasLasted`, one that holds on mount has. */
export function useIsLasting(holds: boolean, ms: number, hasLasted = false): boolean {
  const [isLate, setLate] = useState(holds && hasLasted)
  if (isLate && !holds) setLate(false)
  useEffect(() => {
    if (!holds) return
    const timer = setTimeout(() => setLate(true), ms)
    return () => clearTimeout(timer)
  }, [holds, ms])
  return holds && isLate
}
