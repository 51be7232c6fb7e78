const TIMEOUT_MS = 100

/** Settles when the page shows what has just changed, such as a busy button. For code that blocks the page afterwards. */
export function nextPaint(): Promise<void> {
  return new Promise(resolve => {
    if (typeof requestAnimationFrame === 'undefined') {
      setTimeout(resolve)
      return
    }
    requestAnimationFrame(() => setTimeout(resolve))
    // A page in the background paints nothing.
    setTimeout(resolve, TIMEOUT_MS)
  })
}
