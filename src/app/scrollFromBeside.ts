/**
 * Scrolls the page or the open dialog if the wheel turns where nothing scrolls, as beside the column. Returns a function that
 * ends this.
 */
export function scrollFromBeside(): () => void {
  addEventListener('wheel', scroll, { passive: true })
  return () => removeEventListener('wheel', scroll)
}

function scroll({ target, ctrlKey, deltaY }: WheelEvent): void {
  // With the control key it zooms.
  if (ctrlKey || scrollerOf(target)) return
  // In pixels: Firefox reports lines only to code that reads `deltaMode`.
  scrollerOf(document.elementFromPoint(innerWidth / 2, innerHeight / 2))?.scrollBy(0, deltaY)
}

/** Returns the outermost element around `inner` that has more content than it shows. */
function scrollerOf(inner: EventTarget | null): Element | undefined {
  let outermost: Element | undefined
  for (let place = inner; place instanceof Element; place = place.parentElement) {
    if (place.scrollHeight > place.clientHeight && getComputedStyle(place).overflowY === 'auto') outermost = place
  }
  return outermost
}
