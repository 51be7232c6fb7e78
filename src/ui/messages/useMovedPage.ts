import { type RefObject, useLayoutEffect, useRef } from 'react'

/** Taps within this time after the page has moved were meant for what stood there before. */
const MOVED_MS = 500

/**
 * Returns the ref of the strip that lasting notices take from the page. After each change of its height, `data-moved` on the root
 * element stops taps on the page and its dialogs for half a second.
 */
export function useMovedPage(): RefObject<HTMLDivElement | null> {
  const strip = useRef<HTMLDivElement>(null)
  const before = useRef<{ place: HTMLElement | null; height: number }>({ place: null, height: 0 })
  const end = useRef(() => {})

  // Measured after every rendering, not observed: an event before the next frame would already reach the moved page.
  useLayoutEffect(() => {
    const { current: place } = strip
    const { current: previous } = before
    const height = place?.offsetHeight ?? 0
    before.current = { place, height }
    // The strip moves into a dialog that opens, and back to the page.
    if (height === previous.height && (height === 0 || place === previous.place)) return
    end.current()
    const { dataset } = document.documentElement
    dataset['moved'] = height < previous.height ? 'up' : 'down'
    const timer = setTimeout(() => end.current(), MOVED_MS)
    end.current = () => {
      clearTimeout(timer)
      delete dataset['moved']
    }
  })
  useLayoutEffect(() => () => end.current(), [])
  return strip
}
