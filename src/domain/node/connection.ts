import { CONNECTING_MS, chainNode, LOST_MS } from '@chainlib/chain/ChainNode'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { chainClock } from '@chainlib/chain/chainClock'
import { Apis, type ApisInstance, type ConnectionStatus } from '@chainlib-ws'
import { storage } from '@core/storage'
import { SettingsActions } from '@domain/settings/SettingsActions'
import { SettingsStore } from '@domain/settings/SettingsStore'
import { attempt } from './attempt'
import { BlockchainActions, BlockchainStore, isConnected } from './BlockchainStore'
import { findNode, hasNewBlocks } from './findNode'
import { isExpectedChain } from './knownChain'
import { loadFromNode } from './loadFromNode'
import { countStart, isAutomatic, measureNodes, rankLast, rankNodes } from './rankNodes'
import { showProblem } from './showProblem'

let started: Promise<void> | undefined
/** The current search, from the first attempt until the app has read from a node. There is never more than one. */
let underWay: Promise<void> | undefined

/**
 * After a second lost connection within this time, the next one waits for a regular `reconnect`. Otherwise the app would
 * reconnect without a pause to a node that closes every connection.
 */
const CALM_MS = 6000
let lostAt = Number.NEGATIVE_INFINITY

/** Time between searches while no node has new blocks. */
const STALE_MS = 120_000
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
  showProblem()
  return connect()
}

/** The check of `checkBlocks` that waits for an answer. */
let checking: Promise<void> | undefined

/**
 * Looks for another node if this one has stopped: it still answers, with old balances. To be called every few seconds. Sends nothing
 * while the node reports new blocks.
 */
export async function checkBlocks(): Promise<void> {
  showProblem()
  if (BlockchainStore.getState().phase === 'ready' && hasNewBlocks()) return
  // On a slow line the answer waits, as the notices of new blocks do, for all that the node has sent before.
  checking ??= checkConnection(LOST_MS).finally(() => {
    checking = undefined
  })
  await checking
}

/**
 * Looks for another node if this one does not answer or has stopped. A phone that has slept or changed its network may have lost the
 * connection without an event, and would show old balances until the socket notices.
 */
export async function checkConnection(timeout = CONNECTING_MS): Promise<void> {
  const node = chainNode()
  const isCurrent = () => node === chainNode() && isConnected(BlockchainStore.getState().phase)
  if (!node || !isCurrent()) return
  try {
    const [head] = await node.db_api().exec('get_objects', [['2.1.0']], timeout)
    if (isCurrent()) await readNews(head?.['time'])
  } catch {
    if (isCurrent()) await connect()
  }
  if (isCurrent()) await leaveStaleNode()
}

/** Reads all that is on the screen again if there are new blocks, but no notices of them. `time`: of the newest block. */
async function readNews(time: unknown): Promise<void> {
  const isReported = hasNewBlocks()
  const known = chainClock.headDate()
  if (typeof time === 'string') chainClock.headSeen(time)
  if (!isReported && chainClock.headDate() > known) await loadFromNode()
}

/** Looks for another node if this one has no new blocks: at once, and then every two minutes. */
async function leaveStaleNode(): Promise<void> {
  const { phase } = BlockchainStore.getState()
  const isStale = !hasNewBlocks()
  BlockchainActions.updatePhase(isStale ? 'stale' : 'ready')
  if (isStale && (phase === 'ready' || performance.now() - searchedAt > STALE_MS)) await connect()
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
  underWay ??= search().finally(() => {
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

async function search(): Promise<void> {
  const { phase } = BlockchainStore.getState()
  const { activeNode, apiServer } = SettingsStore.getState().settings
  const staleNode = phase === 'stale' ? activeNode : undefined
  // Opening a socket takes several round trips: it gets more time after a search in which no node has answered.
  const openingMs = phase === 'offline' ? 2 * CONNECTING_MS : CONNECTING_MS
  BlockchainActions.updatePhase('connecting')
  try {
    // Without an `await` if they are known: the socket opens before the rest of the start runs.
    const urls = rankNodes() ?? (await measureNodes())
    const staleLast = [...urls].sort((one, other) => Number(one === staleNode) - Number(other === staleNode))
    const instance = await findNode(staleLast, openingMs)
    attempt(() => remember(instance, apiServer))
    BlockchainActions.updatePhase(hasNewBlocks() ? 'ready' : 'stale')
  } catch (error) {
    console.error('----- App.willTransitionTo error ----->', error)
    BlockchainActions.updatePhase('offline')
  }
  searchedAt = performance.now()
}

/** Makes this node the first choice, unless the user has picked another one since the search began with `previous`. */
function remember({ url, chain_id }: ApisInstance, previous: string): void {
  if (ChainStore.subscribed) storage.set('lastChain', chain_id)
  SettingsActions.changeSetting({ setting: 'activeNode', value: url })
  const { apiServer } = SettingsStore.getState().settings
  if (apiServer === previous && !isAutomatic(apiServer)) {
    SettingsActions.changeSetting({ setting: 'apiServer', value: url })
  }
}
