import { useCallback, useState } from 'react'

/** Returns whether an element is on the screen. `ref` belongs on the element. */
export function useIsVisible() {
  const [isVisible, setIsVisible] = useState(false)
  const ref = useCallback((element: Element | null) => {
    if (!element) return
    const observer = new IntersectionObserver(entries => setIsVisible(entries.at(-1)?.isIntersecting ?? false))
    observer.observe(element)
    return () => observer.disconnect()
  }, [])
  return { ref, isVisible }
}
