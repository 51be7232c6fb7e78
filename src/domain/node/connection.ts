import { type ChainNode, CONNECTING_MS, chainNode } from '@chainlib/chain/ChainNode'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { chainClock } from '@chainlib/chain/chainClock'
import { Apis, type ApisInstance, type ConnectionStatus } from '@chainlib-ws'
import { nodes } from '@core/config'
import { text } from '@core/i18n/text'
import { storage } from '@core/storage'
import { SettingsActions } from '@domain/settings/SettingsActions'
import { SettingsStore } from '@domain/settings/SettingsStore'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { attempt } from './attempt'
import { BlockchainActions, BlockchainStore, isConnected, type Phase } from './BlockchainStore'
import { isExpectedChain } from './knownChain'
import { loadFromNode } from './loadFromNode'
import { isPlausible, learnClockLag } from './phoneClock'
import { countStart, isAutomatic, measureNodes, rankLast, rankNodes } from './rankNodes'

let started: Promise<void> | undefined
/** The current search, from the first attempt until the app has read from a node. There is never more than one. */
let underWay: Promise<void> | undefined
/** The phase that the last notice was about. Undefined once the app is connected again. */
let told: Phase | undefined

/**
 * After a second lost connection within this time, the next one waits for a regular `reconnect`. Otherwise the app would
 * reconnect without a pause to a node that closes every connection.
 */
const CALM_MS = 6000
let lostAt = Number.NEGATIVE_INFINITY

/** After this time without a new block, a node has stopped. */
const STOPPED_MS = 30_000
/** Wait between searches while the newest block of all nodes is old: the chain pauses, or the phone's clock is wrong. */
const PAUSED_MS = 120_000
let searchedAt = Number.NEGATIVE_INFINITY

/** Starts the first connection of this page. Settles when the app can be used, with or without a node. */
export function willTransitionTo(): Promise<void> {
  if (!started) {
    ChainStore.setDispatchFrequency(20)
    Apis.setRpcConnectionStatusCallback(followStatus)
    Apis.setChainCheck(checkChain)
    attempt(countStart)
    started = connect()
  }
  return started
}

function checkChain(chain: string, url: string): boolean {
  const isExpected = isExpectedChain(chain, url)
  if (!isExpected) attempt(() => rankLast(url))
  return isExpected
}

/** Starts a new connection, even if there is one. Joins a search that is running. */
export function reconnect(): Promise<void> {
  tellPhase()
  return connect()
}

/** Says what keeps the app from reading. Not called at the change of the phase: while the app starts, nothing can show a notice yet. */
function tellPhase(): void {
  const { phase } = BlockchainStore.getState()
  if (phase === told || (phase !== 'offline' && phase !== 'clock')) return
  told = phase
  const message =
    phase === 'clock' ? text('settings.clock_error') : text('settings.connection_error', { url: nodeName() })
  NotificationActions.error({ message, until: isReady() })
}

/**
 * Connects again if the node has no new blocks: it still answers, with old balances. To be called every few seconds. Leaves it to the
 * socket to detect a lost connection: on a slow line everything else waits for a long answer.
 */
export async function checkBlocks(): Promise<void> {
  tellPhase()
  const node = chainNode()
  const { phase } = BlockchainStore.getState()
  if (!node || !isConnected(phase)) return
  // The node sends notices of new blocks once the head block has been read on this connection.
  ChainStore.getObject('2.1.0')
  if (phase === 'clock' || hasStopped()) await checkHead(node).catch(() => undefined)
}

/**
 * Connects again if the node does not answer, or has no new blocks. A phone that has slept or changed its network may have lost the
 * connection without an event, and would show old balances until the socket notices.
 */
export async function checkConnection(): Promise<void> {
  const node = chainNode()
  if (!node || !isConnected(BlockchainStore.getState().phase)) return
  try {
    await checkHead(node, CONNECTING_MS)
  } catch {
    if (node === chainNode()) await connect()
  }
}

/** Reads the head block, and connects again if another node may be better. Throws if the node does not answer. */
async function checkHead(node: ChainNode, timeout?: number): Promise<void> {
  const known = chainClock.headDate().getTime()
  const [head] = await node.db_api().exec('get_objects', [['2.1.0']], timeout)
  const { phase } = BlockchainStore.getState()
  if (node !== chainNode() || !isConnected(phase)) return
  if (typeof head?.['time'] === 'string') chainClock.headSeen(head['time'])
  if (phase === 'ready') {
    if (!hasStopped()) return
    // The search then prefers another node.
    BlockchainActions.updatePhase('clock')
    return connect()
  }
  const newest = chainClock.headDate().getTime()
  const isCurrent = isPlausible(newest - Date.now(), []) && !hasStopped()
  if (isCurrent || performance.now() - searchedAt > PAUSED_MS) return connect()
  // The phone's clock is wrong. The cache has no subscription, so everything is read again.
  if (newest !== known) await loadFromNode()
}

/** Blocks are made every 3 s. If a search finds no node with a newer one, the chain pauses. */
function hasStopped(): boolean {
  return chainClock.msWithoutBlock() > STOPPED_MS
}

/** Returns the name of the chosen node in the lists of nodes. */
function nodeName(): string {
  const { settings, defaults } = SettingsStore.getState()
  const node = [settings.apiServer, settings.activeNode].flatMap(chosen =>
    defaults.apiServer.filter(({ url }) => url === chosen),
  )[0]
  return node?.text ?? nodes.find(({ url }) => url === settings.apiServer)?.label ?? settings.apiServer
}

/** Settles when the app is connected. */
function isReady(): Promise<void> {
  return new Promise(resolve => {
    const stop = BlockchainStore.listen(() => {
      if (BlockchainStore.getState().phase !== 'ready') return
      stop()
      resolve()
    })
  })
}

function followStatus(status: ConnectionStatus): void {
  if (status === 'reconnect') return
  BlockchainActions.updateRpcConnectionStatus(status)
  const { phase } = BlockchainStore.getState()
  if (status !== 'closed' || !isConnected(phase)) return
  const isRepeated = performance.now() - lostAt < CALM_MS
  lostAt = performance.now()
  if (isRepeated) BlockchainActions.updatePhase('offline')
  else connect()
}

function connect(): Promise<void> {
  underWay ??= findNode().finally(() => {
    underWay = undefined
  })
  return underWay
}

/** A search takes up to a minute where the network swallows packets. */
const MAX_WAIT_MS = 15_000

/** Settles when no search for a node is running, or when it takes too long to wait for. The app may have found none. */
export async function searchEnded(): Promise<void> {
  await Promise.race([underWay, new Promise(resolve => setTimeout(resolve, MAX_WAIT_MS))])
}

async function findNode(): Promise<void> {
  const { phase } = BlockchainStore.getState()
  const frozenNode = phase === 'clock' ? SettingsStore.getState().settings.activeNode : undefined
  // Opening a socket takes several round trips: it gets more time after a search in which no node has answered.
  const openingMs = phase === 'offline' ? 2 * CONNECTING_MS : CONNECTING_MS
  BlockchainActions.updatePhase('connecting')
  try {
    // Without an `await` if they are known: the socket opens before the rest of the start runs.
    const urls = rankNodes() ?? (await measureNodes())
    const isFrozen = (url: string) => url === frozenNode
    const found = await connectToOneOf([...urls.filter(url => !isFrozen(url)), ...urls.filter(isFrozen)], openingMs)
    attempt(() => remember(found.instance))
    // The cache subscribes to no node whose newest block is old.
    const isCurrent = ChainStore.subscribed && !hasStopped()
    if (isCurrent) told = undefined
    BlockchainActions.updatePhase(isCurrent ? 'ready' : 'clock')
  } catch (error) {
    console.error('----- App.willTransitionTo error ----->', error)
    BlockchainActions.updatePhase('offline')
  }
  searchedAt = performance.now()
}

interface Found {
  readonly instance: ApisInstance
  /** By how many ms the node's newest block is ahead of this phone's clock. */
  readonly lead: number
}

/** Connects to the first node that answers, has not stopped, and whose newest block has the time of this phone. */
async function connectToOneOf(urls: readonly string[], openingMs: number): Promise<Found> {
  const odd: Found[] = []
  for (const url of urls) {
    const found = await tryNode(url, openingMs)
    if (found && isPlausible(found.lead, odd) && !hasStopped()) return found
    if (found) odd.push(found)
  }
  // The phone's clock is wrong, unless these nodes are. A payment stays valid as long as a block time is ahead: the node
  // with the smallest difference is used.
  odd.sort((one, other) => Math.abs(one.lead) - Math.abs(other.lead))
  for (const { instance, lead } of odd) {
    const found = instance === chainNode() ? { instance, lead } : await tryNode(instance.url, openingMs)
    if (!found) continue
    learnClockLag(found.lead, odd)
    return found
  }
  throw new Error('No chain node has answered')
}

/** Connects to a node and loads the app's data from it. Resolves to undefined if it fails or leaves a call unanswered. */
async function tryNode(url: string, openingMs: number): Promise<Found | undefined> {
  try {
    const instance = Apis.open(url, openingMs)
    // What an earlier node has reported stays in the cache until this one has proved to serve the right chain. At a start there is
    // nothing to keep: the reads go out together with the question for the chain.
    if (ChainStore.subscribed) await instance.init_promise
    const lead = await loadFromNode()
    return instance === chainNode() ? { instance, lead } : undefined
  } catch {
    // Logged by the connection or the cache.
    Apis.close()
    return undefined
  }
}

function remember({ url, chain_id }: ApisInstance): void {
  if (ChainStore.subscribed) storage.set('lastChain', chain_id)
  SettingsActions.changeSetting({ setting: 'activeNode', value: url })
  const { apiServer } = SettingsStore.getState().settings
  if (!isAutomatic(apiServer)) SettingsActions.changeSetting({ setting: 'apiServer', value: url })
}
