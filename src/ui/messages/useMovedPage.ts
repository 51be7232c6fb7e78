import { type RefObject, useLayoutEffect, useRef } from 'react'
import { ignoreTaps } from '../ignoreTaps'

/** Returns the ref of the strip that lasting notices take from the page. Taps are ignored after each change of its height. */
export function useMovedPage(): RefObject<HTMLDivElement | null> {
  const strip = useRef<HTMLDivElement>(null)
  const before = useRef<{ place: HTMLElement | null; height: number }>({ place: null, height: 0 })

  // Measured after every rendering, not observed: an event before the next frame would already reach the moved page.
  useLayoutEffect(() => {
    const { current: place } = strip
    const { current: previous } = before
    // Reading a height makes the browser lay out the page, and this runs after each rendering: an empty strip has none.
    const height = place?.hasChildNodes() ? place.offsetHeight : 0
    before.current = { place, height }
    // The strip moves into a dialog that opens, and back to the page.
    if (height === previous.height && (height === 0 || place === previous.place)) return
    // When the strip shrinks, a notice can take the place of another one.
    ignoreTaps(height < previous.height ? 'all' : 'page')
  })
  return strip
}
