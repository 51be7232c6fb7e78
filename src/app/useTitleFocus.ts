import { useEffect } from 'react'
import { useLocation } from 'react-router'

/** Moves the focus to the title of each new page, unless something else has it. Otherwise screen readers do not announce the page. */
export function useTitleFocus(): void {
  const { pathname } = useLocation()
  // biome-ignore lint/correctness/useExhaustiveDependencies: each page has a title of its own
  useEffect(() => {
    // A dialog of the previous page closes after the new page has come.
    const timer = setTimeout(focusTitle)
    return () => clearTimeout(timer)
  }, [pathname])
}

function focusTitle(): void {
  const title = document.querySelector('h1')
  // What has just been hidden keeps the focus until the browser draws.
  if (!title || !document.activeElement?.matches('body, [hidden] *')) return
  title.tabIndex = -1
  title.focus({ preventScroll: true })
}
