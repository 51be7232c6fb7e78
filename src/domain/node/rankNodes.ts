import { Manager } from '@chainlib-ws'
import { isAllowedNodeUrl } from '@chainlib-ws/isAllowedNodeUrl'
import { nodes } from '@core/config'
import { storage } from '@core/storage'
import { type Latencies, SettingsActions } from '@domain/settings/SettingsActions'
import { SettingsStore } from '@domain/settings/SettingsStore'
import * as v from 'valibot'
import { attempt } from './attempt'

/** Counts the starts. Every fifth one deletes the measured speed of the nodes, so that they are measured again. */
export function countStart(): void {
  const start = storage.get('latencyChecks', v.number(), 1)
  storage.set('latencyChecks', start < 5 ? start + 1 : 0)
  if (start >= 5) SettingsActions.updateLatencies({})
}

/** Returns the nodes in the order in which to try them: the last one used, then the fastest. Undefined without measurements. */
export function rankNodes(): readonly string[] | undefined {
  const { apiLatencies } = SettingsStore.getState()
  if (Object.keys(apiLatencies).length === 0) return undefined
  return distinct([...chosenNode(), ...filterAndSortURLs(apiLatencies)])
}

/**
 * Measures all nodes. Returns them with the one that the user has just picked in front, then the first one to answer. Also returns them
 * if none answers, to be tried one by one: a browser opens one socket at a time to an IP address, so that a slow node makes the others
 * there time out.
 */
export async function measureNodes(): Promise<readonly string[]> {
  const offered = filterAndSortURLs({})
  const urls = distinct([...offered, ...chosenNode()])
  const first = await firstToAnswer(urls, offered)
  return distinct([...pickedNode(), ...(first ? [first] : chosenNode()), ...urls])
}

/** Nodes that have named a wrong chain since the start. */
const foreign = new Set<string>()

/** Forgets how fast a node is that serves a wrong chain, so that it is tried last. */
export function rankLast(url: string): void {
  foreign.add(url)
  storeLatencies(SettingsStore.getState().apiLatencies)
}

function storeLatencies(latencies: Latencies): void {
  SettingsActions.updateLatencies(Object.fromEntries(Object.entries(latencies).filter(([url]) => !foreign.has(url))))
}

function chosenNode(): readonly string[] {
  return [SettingsStore.getState().settings.apiServer].filter(isUsable)
}

/** Returns the node that the user has picked since the last connection, if there is one. */
export function pickedNode(): readonly string[] {
  const { apiServer, activeNode = nodes[0]?.url } = SettingsStore.getState().settings
  return apiServer === activeNode ? [] : chosenNode()
}

/** Whether this value of the setting `apiServer` stands for the fastest node. */
export function isAutomatic(apiServer: string): boolean {
  return apiServer.includes('fake.automatic-selection')
}

function isUsable(url: string): boolean {
  return url !== '' && !isAutomatic(url) && isAllowedNodeUrl(url)
}

/** Returns the usable nodes of the list, the fastest first. Those that did not answer when they were measured come last. */
function filterAndSortURLs(latencies: Latencies): readonly string[] {
  const listed = SettingsStore.getState().defaults.apiServer.map(({ url }) => url)
  const latency = (url: string) => latencies[url] ?? Number.MAX_VALUE
  // A test network has another chain, and is used only if the user chooses it.
  return listed.filter(url => isUsable(url) && !url.includes('test')).sort((a, b) => latency(a) - latency(b))
}

/** Measures the nodes and stores the result. Returns the first preferred one to answer, before the others have, else any. */
function firstToAnswer(
  [url = '', ...urls]: readonly string[],
  preferred: readonly string[],
): Promise<string | undefined> {
  return new Promise((resolve, reject) => {
    const onLogin = (url: string) => {
      if (preferred.includes(url)) resolve(url)
    }
    const measured = new Manager({ url, urls }).checkConnections('', '', onLogin)
    measured.then(latencies => {
      attempt(() => storeLatencies(latencies))
      resolve(Object.keys(latencies)[0])
    }, reject)
  })
}

function distinct(urls: readonly string[]): readonly string[] {
  return [...new Set(urls)]
}
