import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { Apis, type ConnectionStatus, Manager } from '@chainlib-ws'
import { text } from '@core/i18n/text'
import { SettingsStore } from '@domain/settings/SettingsStore'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { attempt } from './attempt'
import { BlockchainActions, BlockchainStore, type Phase } from './BlockchainStore'
import { loadFromNode } from './loadFromNode'
import { countStart, rankNodes } from './rankNodes'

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

/** Starts the first connection of this page. Settles when the app can be used, with or without a node. */
export function willTransitionTo(): Promise<void> {
  if (!started) {
    ChainStore.setDispatchFrequency(20)
    Apis.setRpcConnectionStatusCallback(followStatus)
    attempt(countStart)
    started = connect()
  }
  return started
}

/** Starts a new connection, even if there is one. Joins a search that is running. */
export function reconnect(): Promise<void> {
  // Not at the change of the phase: while the app starts, nothing can show a notice yet.
  const { phase } = BlockchainStore.getState()
  if (phase !== told && (phase === 'offline' || phase === 'clock')) {
    told = phase
    const message =
      phase === 'clock' ? text('settings.clock_error') : text('settings.connection_error', { url: nodeName() })
    NotificationActions.error({ message, until: isReady() })
  }
  return connect()
}

/** Returns the name of the chosen node in the list of nodes. */
function nodeName(): string {
  const { settings, defaults } = SettingsStore.getState()
  const node = [settings.apiServer, settings.activeNode].flatMap(chosen =>
    defaults.apiServer.filter(({ url }) => url === chosen),
  )[0]
  return node?.text ?? settings.apiServer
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
  const wasInUse = phase === 'ready' || phase === 'clock'
  if (status !== 'closed' || !wasInUse) return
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

async function findNode(): Promise<void> {
  const { phase } = BlockchainStore.getState()
  const frozenNode = phase === 'clock' ? SettingsStore.getState().settings.activeNode : undefined
  BlockchainActions.updatePhase('connecting')
  try {
    const urls = await rankNodes()
    const isFrozen = (url: string) => url === frozenNode
    const phase = await connectToOneOf(
      urls.filter(url => !isFrozen(url)),
      urls.filter(isFrozen),
    )
    BlockchainActions.updatePhase(phase)
    if (phase === 'ready') told = undefined
  } catch (error) {
    console.error('----- App.willTransitionTo error ----->', error)
    BlockchainActions.updatePhase('offline')
  }
}

/**
 * Connects to the first node that answers all calls and has a new block. A node that fails is not tried again in the same
 * search. `stale`: nodes whose newest block is old, which are tried last. If there are no others, the phone's clock is wrong.
 */
async function connectToOneOf(candidates: readonly string[], stale: readonly string[] = []): Promise<Phase> {
  const [url, ...urls] = [...candidates, ...stale]
  if (url === undefined) throw new Error('No chain node has answered')
  const manager = new Manager({ url, urls })
  await manager.connectWithFallback()
  BlockchainActions.updatePhase('loading')
  const phase = await loadFromNode(manager.url, stale.length > 0 ? 0 : undefined)
  const isLast = candidates.every(other => other === manager.url) || stale.includes(manager.url)
  if (manager.isConnected && (phase === 'ready' || (phase === 'clock' && isLast))) return phase
  const isOther = (other: string) => other !== manager.url
  return connectToOneOf(
    candidates.filter(isOther),
    phase === 'clock' && manager.isConnected ? [...stale, manager.url] : stale.filter(isOther),
  )
}
