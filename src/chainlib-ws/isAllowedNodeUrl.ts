const loopback = /^(localhost|.+\.localhost|127(\.\d+){3}|\[::1\])$/

/**
 * Only encrypted sockets, so that nobody on the way reads or changes what the node says. A page that did not come over
 * https may also speak plainly to its own machine and to the host that served it. Without a page any address will do.
 */
export function isAllowedNodeUrl(url: string): boolean {
  const page: Location | undefined = globalThis.location
  if (!page || url.startsWith('wss://')) return true
  if (page.protocol === 'https:' || !url.startsWith('ws://')) return false
  try {
    const { hostname } = new URL(url)
    return loopback.test(hostname) || hostname === page.hostname
  } catch {
    return false
  }
}
