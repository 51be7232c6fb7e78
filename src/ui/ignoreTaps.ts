/** Taps within this time after the page has changed under the finger were meant for what stood there before. */
const CHANGED_MS = 500

let timer: ReturnType<typeof setTimeout> | undefined

/**
 * Stops taps for half a second, by `data-untappable` on the root element: on the "page" and its dialogs, or on "all", also on the
 * notices that stay.
 */
export function ignoreTaps(on: 'page' | 'all'): void {
  const { dataset } = document.documentElement
  dataset['untappable'] = on
  clearTimeout(timer)
  timer = setTimeout(() => delete dataset['untappable'], CHANGED_MS)
}
