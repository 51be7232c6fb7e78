import { useCallback, useEffect, useRef } from 'react'

/** Timers that end with their component. */
export function useLater(): (ms: number, then: () => void) => void {
  const timers = useRef(new Set<ReturnType<typeof setTimeout>>())
  useEffect(() => {
    const running = timers.current
    return () => running.forEach(clearTimeout)
  }, [])
  return useCallback((ms, then) => {
    const timer = setTimeout(() => {
      timers.current.delete(timer)
      then()
    }, ms)
    timers.current.add(timer)
  }, [])
}
