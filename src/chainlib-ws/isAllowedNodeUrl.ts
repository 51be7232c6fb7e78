const loopback = /^(localhost|.+\.localhost|127(\.\d+){3}|\[::1\])$/

/**
 * Whether the app may connect to this address. It must begin with wss://. A page that was not loaded over https may
 * also use ws:// for this device and for the host of the page. Without a page every address is allowed.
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
