import { useEffect, useState } from 'react'

/** Returns whether a condition has held for some time without a break. */
export function useIsLasting(holds: boolean, ms: number): boolean {
  const [isLate, setLate] = useState(false)
  useEffect(() => {
    if (!holds) return
    const timer = setTimeout(() => setLate(true), ms)
    return () => {
      clearTimeout(timer)
      setLate(false)
    }
  }, [holds, ms])
  return holds && isLate
}
