/** Time in which a message can be read. A phone that loads the page again as the user opens it does so sooner. */
const READING_MS = 2000

/** Settles once the page has been visible for two seconds without a break, or at a tap: the user has had time to read a message. */
export function pageSeen(): Promise<void> {
  return new Promise(resolve => {
    const watch = new AbortController()
    let timer: ReturnType<typeof setTimeout> | undefined
    const end = () => {
      watch.abort()
      clearTimeout(timer)
      resolve()
    }
    const restart = () => {
      clearTimeout(timer)
      if (!globalThis.document?.hidden) timer = setTimeout(end, READING_MS)
    }
    restart()
    globalThis.document?.addEventListener('visibilitychange', restart, { signal: watch.signal })
    // Some web views always call themselves hidden.
    globalThis.document?.addEventListener('pointerdown', end, { signal: watch.signal })
  })
}
