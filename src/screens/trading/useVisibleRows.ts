import { useCallback, useState } from 'react'

/** Height of a row of an order book. */
export const ROW_PX = 28

/**
 * Returns which rows of a scrolling list to render: the visible ones and as many again on both sides, for the keyboard. `ref`
 * belongs on the list. It works for lists that grow upwards too.
 */
export function useVisibleRows() {
  const [{ screen, rows }, setView] = useState({ screen: 0, rows: 0 })
  const ref = useCallback((list: HTMLElement | null) => {
    if (!list) return
    const measure = () => {
      const rows = Math.ceil(list.clientHeight / ROW_PX)
      const screen = rows && Math.floor(Math.abs(list.scrollTop) / (rows * ROW_PX))
      setView(view => (view.screen === screen && view.rows === rows ? view : { screen, rows }))
    }
    const observer = new ResizeObserver(measure)
    observer.observe(list)
    list.addEventListener('scroll', measure, { passive: true })
    return () => {
      observer.disconnect()
      list.removeEventListener('scroll', measure)
    }
  }, [])
  return { ref, from: Math.max(0, (screen - 1) * rows), to: (screen + 2) * rows }
}
