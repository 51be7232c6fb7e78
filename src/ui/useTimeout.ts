import { useCallback, useEffect, useRef } from 'react'

/** Returns a `setTimeout` whose timers are cancelled on unmount. After that it starts none. */
export function useTimeout(): (ms: number, then: () => void) => void {
  const timers = useRef<Set<ReturnType<typeof setTimeout>>>(undefined)
  useEffect(() => {
    const running = new Set<ReturnType<typeof setTimeout>>()
    timers.current = running
    return () => {
      running.forEach(clearTimeout)
      timers.current = undefined
    }
  }, [])
  return useCallback((ms, then) => {
    const running = timers.current
    if (!running) return
    const timer = setTimeout(() => {
      running.delete(timer)
      then()
    }, ms)
    running.add(timer)
  }, [])
}
