import { useCallback, useEffect, useRef } from 'react'

/** Returns a function for a signal that aborts when the component is unmounted. */
export function useUnmountSignal(): () => AbortSignal {
  const mounted = useRef(new AbortController())
  useEffect(() => {
    // Effects may run again on the same component.
    const current = new AbortController()
    mounted.current = current
    return () => current.abort()
  }, [])
  return useCallback(() => mounted.current.signal, [])
}
