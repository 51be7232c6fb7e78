import { useEffect, useRef } from 'react'
import { useLocation } from 'react-router'

/** Moves the focus to the title of each new page, unless something else has it. Otherwise screen readers do not announce the page. */
export function useTitleFocus(): void {
  const { pathname } = useLocation()
  // This can load long after the first page: the focus would end a selection of text there, and scrolling by keys.
  const latest = useRef(pathname)
  useEffect(() => {
    if (pathname === latest.current) return
    latest.current = pathname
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
