import { useCallback, useEffect, useRef } from 'react'

/** Returns a function for a signal that aborts when the component is unmounted, or when its dialog is not `open` any more. */
export function useUnmountSignal(open = true): () => AbortSignal {
  const current = useRef(new AbortController())
  useEffect(() => {
    if (!open) return
    // Effects may run again on the same component.
    const opened = new AbortController()
    current.current = opened
    return () => opened.abort()
  }, [open])
  return useCallback(() => current.current.signal, [])
}
