import { nodes } from '@core/config'

export interface ApiServerEntry {
  /** The address of its websocket. */
  readonly url: string
  readonly text: string
}

/** What earlier versions stored when users added or removed nodes. */
export interface StoredNodes {
  readonly apiServer?: readonly (ApiServerEntry | string)[]
  readonly connection?: readonly (ApiServerEntry | string)[]
}

const builtIn: readonly ApiServerEntry[] = nodes.flatMap(({ url, text }) => (text ? [{ url, text }] : []))

/** The nodes that the app measures and falls back on, each once. New ones of this version come before the stored ones. */
export function joinNodes({ apiServer = [], connection = [] }: StoredNodes): readonly ApiServerEntry[] {
  const stored = apiServer.map(toEntry)
  const missing = builtIn.filter(({ url }) => !stored.some(entry => entry.url === url))
  const all = [...missing, ...stored, ...connection.map(toEntry)]
  return all.filter(({ url }, place) => all.findIndex(entry => entry.url === url) === place)
}

function toEntry(entry: ApiServerEntry | string): ApiServerEntry {
  return typeof entry === 'string' ? { url: entry, text: entry } : entry
}
