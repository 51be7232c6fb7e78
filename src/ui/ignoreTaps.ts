/** Taps within this time after the page has changed under the finger were meant for what stood there before. */
const CHANGED_MS = 500

let timer: ReturnType<typeof setTimeout> | undefined

/**
 * Stops taps on the page and its dialogs for half a second, by `data-moved` on the root element. If notices have moved "up", one of
 * them has taken the place of another, and cannot be closed either.
 */
export function ignoreTaps(moved: 'up' | 'down'): void {
  const { dataset } = document.documentElement
  dataset['moved'] = moved
  clearTimeout(timer)
  timer = setTimeout(() => delete dataset['moved'], CHANGED_MS)
}
