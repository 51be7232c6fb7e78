import { nodes } from '@core/config'
import { listOf } from '@core/schema'
import { storage } from '@core/storage'
import * as v from 'valibot'

export interface ApiServerEntry {
  /** The address of its websocket. */
  readonly url: string
  readonly text: string
}

const storedNode = v.union([
  v.object({ url: v.string(), text: v.string() }),
  v.pipe(
    v.string(),
    v.transform(url => ({ url, text: url })),
  ),
])
/** Stored by earlier versions, in which users could add and remove nodes. */
const storedNodes = v.object({
  apiServer: v.fallback(listOf(storedNode), []),
  connection: v.fallback(listOf(storedNode), []),
})

const builtIn: readonly ApiServerEntry[] = nodes.flatMap(({ url, text }) => (text ? [{ url, text }] : []))

/** Returns the nodes that the app measures and falls back on, each once: new ones of this version, then the stored ones. */
export function listNodes(): readonly ApiServerEntry[] {
  const { apiServer, connection } = storage.get('defaults_v1', storedNodes, { apiServer: [], connection: [] })
  const missing = builtIn.filter(({ url }) => !apiServer.some(entry => entry.url === url))
  const all = [...missing, ...apiServer, ...connection]
  return all.filter(({ url }, index) => all.findIndex(entry => entry.url === url) === index)
}
