declare global {
  interface Navigator {
    /** Only Chromium and its web views have it. `type`, on phones alone: "wifi", "cellular" … */
    readonly connection?: EventTarget & { readonly type?: string }
  }
}

/**
 * Calls a listener when the phone is back on a network or has changed to another one: open connections may have died without an event.
 * From Wi-Fi to the mobile network a phone is often never offline. Returns a function that ends this.
 */
export function followNetwork(listener: () => void): () => void {
  const { connection } = navigator
  let type = connection?.type
  const compare = () => {
    // Each new estimate of the speed is a change, too.
    if (connection?.type === type || connection?.type === 'none') return
    type = connection?.type
    listener()
  }
  addEventListener('online', listener)
  connection?.addEventListener('change', compare)
  return () => {
    removeEventListener('online', listener)
    connection?.removeEventListener('change', compare)
  }
}
