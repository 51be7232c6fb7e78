/** How the history key of an address begins that was opened from outside. */
const OPENED = 'opened-'

/**
 * Gives each address that is opened from outside, by the phone's shell or a link, a history key of its own. Otherwise the router
 * gives all of them the same, and does not notice an address that is opened while it shows. Such an address may also come with
 * the state of its earlier opening, which is removed.
 *
 * Call it before the router is created. `currentKey` returns the key of the address that shows.
 */
export function keyOpenings(currentKey: () => string): void {
  const [load] = performance.getEntriesByType('navigation')
  if (load && 'type' in load && load.type === 'navigate') renew()
  // Reloads and ways back keep their state.
  else if (!keyOfEntry()) renew(history.state)
  addEventListener('popstate', () => {
    const key = keyOfEntry()
    if (!key || key === currentKey()) renew()
  })
}

/** Whether an address was opened from outside, so that no page of the app came before it. */
export function isOpening(key: string): boolean {
  return key.startsWith(OPENED)
}

/** The key of the history entry that is open now. The router follows when it has loaded the screen. */
export function keyOfEntry(): string | undefined {
  return history.state?.key
}

function renew(state?: object): void {
  history.replaceState({ ...state, key: OPENED + Date.now() }, '')
}
