/** How long a turn lasts. By then the other open pages can read what this page has stored at its beginning. */
const TURN_MS = 500
/** Timeout: the phone can freeze a page during its turn. */
const LONGEST_MS = 1000

/**
 * Resolves when this page may look for the records of other open pages and store its own, both in the same task. Without turns, two
 * payments that are sent at the same moment would miss each other: each page has its own copy of local storage, which is updated later.
 * Over plain http browsers have no locks, and pages no turns.
 */
export function awaitTurn(): Promise<void> {
  return new Promise(resolve => {
    const takeTurn = () => {
      resolve()
      return new Promise(end => setTimeout(end, TURN_MS))
    }
    const locks: LockManager | undefined = globalThis.navigator?.locks
    if (!locks) return resolve()
    locks.request('payment', { signal: AbortSignal.timeout(LONGEST_MS) }, takeTurn).catch(() => resolve())
  })
}
