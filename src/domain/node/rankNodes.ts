import { isAllowedNodeUrl } from '@chainlib-ws/isAllowedNodeUrl'
import type { Latencies } from '@domain/settings/SettingsActions'

/** The setting `apiServer` may ask for the fastest node, whichever that is. */
export function isAutomatic(apiServer: string): boolean {
  return apiServer.includes('fake.automatic-selection')
}

/** The user may choose any node that this page may speak to, of another network too. */
export function isUsable(apiServer: string): boolean {
  return apiServer !== '' && !isAutomatic(apiServer) && isAllowedNodeUrl(apiServer)
}

/** The nodes that the app chooses from, the fastest first. Those that did not answer when measured may do so again: they come last. */
export function filterAndSortURLs(listed: readonly string[], latencies: Latencies): readonly string[] {
  const latency = (url: string) => latencies[url] ?? Number.MAX_VALUE
  return listed.filter(url => isUsable(url) && !url.includes('test')).sort((a, b) => latency(a) - latency(b))
}
