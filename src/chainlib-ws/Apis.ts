import { ChainConfig } from '@chainlib/ChainConfig'
import {
  type BroadcastMethods,
  type ChainNode,
  CONNECTING_MS,
  chainNode,
  type DatabaseMethods,
  type HistoryMethods,
  LOST_MS,
  type NodeApi,
  NodeError,
  nodeAnswer,
  setChainNode,
  UnsentError,
} from '@chainlib/chain/ChainNode'
import { ChainWebSocket, type SocketStatus } from './ChainWebSocket'
import { isAllowedNodeUrl } from './isAllowedNodeUrl'

/** "reconnect": a connection after the first one is ready. The subscriptions of earlier ones have ended. */
export type ConnectionStatus = SocketStatus | 'reconnect'
type StatusCallback = (status: ConnectionStatus) => void
type ChainCheck = (chainId: string, url: string) => boolean

/** The network of the node, undefined if it is unknown, and two of the node's APIs. */
export type Connected = readonly [
  network: ReturnType<typeof ChainConfig.setChainId>,
  network_broadcast: NodeApi<BroadcastMethods>,
  history: NodeApi<HistoryMethods>,
]

type ApiName = 'database' | 'network_broadcast' | 'history'
/** The node gives its APIs other numbers on each socket. */
type ApiIds = Readonly<Record<ApiName, number>>

/**
 * The stages of a connection, in their order. Each promise settles when its stage is reached, or rejects if the connection fails
 * before.
 */
interface Stages {
  /** The node has answered the login, and said how to call its APIs. Reads are sent from now on. */
  readonly loggedIn: Promise<ApiIds>
  /** The node serves the right chain. Its answers and notices are handed on from now on, and transactions are sent. */
  readonly ready: Promise<Connected>
}

let wasConnected = false
let isExpectedChain: ChainCheck = () => true

/** One connection to a node. It does not reconnect. */
export class ApisInstance implements ChainNode {
  /** Empty if this instance never connects. */
  readonly url: string
  chain_id: string | undefined
  /** Called when the connection is lost, but not when the app closes it. */
  on_lost: (() => void) | undefined

  #ws_rpc: ChainWebSocket | undefined
  #stages: Stages | undefined
  readonly #db: NodeApi<DatabaseMethods> = { exec: (...call) => this.#exec('database', ...call) }
  readonly #net: NodeApi<BroadcastMethods> = { exec: (...call) => this.#exec('network_broadcast', ...call) }
  readonly #hist: NodeApi<HistoryMethods> = { exec: (...call) => this.#exec('history', ...call) }

  constructor(url = '') {
    this.url = url
  }

  /** Settles when the connection is ready or has failed. Undefined before `connect`. */
  get init_promise(): Promise<Connected> | undefined {
    return this.#stages?.ready
  }

  /** Must be called at most once. */
  connect(connectTimeout: number, statusCb: StatusCallback): Promise<Connected> {
    const keepAlive = () => {
      this.#db.exec('get_objects', [['2.1.0']]).catch(() => undefined)
    }
    const ws_rpc = new ChainWebSocket(this.url, statusCb, connectTimeout, keepAlive)
    ws_rpc.on_close = () => {
      const lost = this.on_lost
      this.close()
      lost?.()
    }
    this.#ws_rpc = ws_rpc
    setChainNode(this)
    const loggedIn = logIn(ws_rpc)
    const ready = this.#checkChain(ws_rpc, loggedIn, statusCb)
    ready.catch((error: Error) => console.error(this.url, 'Failed to initialize with error', error.message))
    this.#stages = { loggedIn, ready }
    return ready
  }

  async close(): Promise<void> {
    this.on_lost = undefined
    if (chainNode() === this) setChainNode(undefined)
    await this.#ws_rpc?.close()
  }

  db_api(): NodeApi<DatabaseMethods> {
    return this.#db
  }

  network_api(): NodeApi<BroadcastMethods> {
    return this.#net
  }

  history_api(): NodeApi<HistoryMethods> {
    return this.#hist
  }

  async #checkChain(socket: ChainWebSocket, login: Stages['loggedIn'], statusCb: StatusCallback): Promise<Connected> {
    try {
      const { database } = await login
      const answer = socket.call<string>([database, 'get_chain_id', []])
      // Reads go out at the same time: on a slow line each answer takes long.
      socket.hold()
      const chain_id = await nodeAnswer(answer, CONNECTING_MS)
      if (!isExpectedChain(chain_id, this.url)) throw new Error(`The node serves another chain: ${chain_id}`)
      this.chain_id = chain_id
      const network = ChainConfig.setChainId(chain_id)
      socket.release()
      if (wasConnected) statusCb('reconnect')
      wasConnected = true
      return [network, this.#net, this.#hist]
    } catch (error) {
      this.close()
      throw error
    }
  }

  async #exec<Result>(api: ApiName, method: string, params: readonly unknown[], timeout = LOST_MS): Promise<Result> {
    const isBroadcast = api === 'network_broadcast'
    // If a stage fails, the socket is closed and nothing is sent.
    if (isBroadcast) await this.#stages?.ready.catch(() => undefined)
    const ids = await this.#stages?.loggedIn.catch(() => undefined)
    if (!this.#ws_rpc || !ids) throw new UnsentError('websocket state error:3')
    const answer = this.#ws_rpc.call<Result>([ids[api], method, params])
    // The sender of a transaction decides how long it waits.
    return isBroadcast ? answer : nodeAnswer(answer, timeout)
  }
}

/** Logs in, and asks for the numbers of the APIs at the same time. */
async function logIn(socket: ChainWebSocket): Promise<ApiIds> {
  const login = socket.login('', '')
  const readId = async (api: ApiName) => {
    const ask = () => nodeAnswer(socket.call<number>([1, api, []]), CONNECTING_MS)
    await socket.opened
    const id: number | null = await ask().catch(error => {
      if (!(error instanceof NodeError)) throw error
      return null
    })
    if (id !== null) return id
    // Some nodes want to answer the login first.
    await login
    return ask()
  }
  const [database, network_broadcast, history] = await Promise.all([
    readId('database'),
    readId('network_broadcast'),
    readId('history'),
    login,
  ])
  return { database, network_broadcast, history }
}

let current: ApisInstance | undefined
let statusCallback: StatusCallback | undefined

export function checkAddress(url: string): void {
  if (!isAllowedNodeUrl(url)) throw new Error('Secure domains require wss connection')
}

export interface Attempt {
  readonly instance: ApisInstance
  readonly ready: Promise<Connected>
}

/**
 * Closes the current connection and opens a new one. Calls the status callback in a microtask, because it may call
 * `connect` itself.
 */
export function connect(url: string, connectTimeout = CONNECTING_MS): Attempt {
  checkAddress(url)
  current?.close()
  const instance = new ApisInstance(url)
  current = instance
  const callback = statusCallback
  const ready = instance.connect(connectTimeout, status => {
    Promise.resolve(status)
      .then(callback)
      .catch(error => console.error('The connection status could not be handled', error))
  })
  return { instance, ready }
}

export interface Turn {
  over: boolean
}
let turn: Turn = { over: true }

/** Stops a running fallback after its current attempt. Everything that connects or closes calls this. */
export function takeTurn(): Turn {
  turn.over = true
  turn = { over: false }
  return turn
}

/** The app's one connection to a node. */
export const Apis = {
  /** Closes the current connection and opens a new one. */
  open(url = '', connectTimeout?: number): ApisInstance {
    const { instance } = connect(url, connectTimeout)
    takeTurn()
    return instance
  },

  /** Returns the current connection, which may be closed. With `connectNow`, opens a new one. */
  instance(url = '', connectNow = false, connectTimeout?: number): ApisInstance {
    if (connectNow) return Apis.open(url, connectTimeout)
    current ??= new ApisInstance()
    return current
  },

  async reset(url = '', connectNow = false, connectTimeout?: number): Promise<ApisInstance> {
    Apis.close()
    return Apis.instance(url, connectNow, connectTimeout)
  },

  async close(): Promise<void> {
    takeTurn()
    const previous = current
    current = undefined
    await previous?.close()
  },

  chainId(): string | undefined {
    return Apis.instance().chain_id
  },

  /** Sets which chains a node may serve. A connection to a node of any other chain fails, and no answer of it is used. */
  setChainCheck(check: ChainCheck): void {
    isExpectedChain = check
  },

  /** Only affects connections that are opened afterwards. */
  setRpcConnectionStatusCallback(callback: StatusCallback | undefined): void {
    statusCallback = callback
  },
}
