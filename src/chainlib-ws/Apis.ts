import { ChainConfig } from '@chainlib/ChainConfig'
import {
  type BroadcastMethods,
  type ChainNode,
  CONNECTING_MS,
  chainNode,
  type DatabaseMethods,
  type HistoryMethods,
  type NodeApi,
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

let wasConnected = false
let isExpectedChain: ChainCheck = () => true

/** One connection to a node. It does not reconnect. */
export class ApisInstance implements ChainNode {
  /** Empty if this instance never connects. */
  readonly url: string
  chain_id: string | undefined
  /** Settles when the connection is ready or has failed. Undefined before `connect`. */
  init_promise: Promise<Connected> | undefined
  /** Called when the connection is lost, but not when the app closes it. */
  on_lost: (() => void) | undefined

  #ws_rpc: ChainWebSocket | undefined
  /** Assigned by the node for each socket. */
  readonly #ids: Record<ApiName, number> = { database: 0, network_broadcast: 0, history: 0 }
  readonly #db: NodeApi<DatabaseMethods> = { exec: (method, params) => this.#exec('database', method, params) }
  readonly #net: NodeApi<BroadcastMethods> = {
    exec: (method, params) => this.#exec('network_broadcast', method, params),
  }
  readonly #hist: NodeApi<HistoryMethods> = { exec: (method, params) => this.#exec('history', method, params) }

  constructor(url = '') {
    this.url = url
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
    const ready = this.#init(ws_rpc, statusCb)
    ready.catch((error: Error) => console.error(this.url, 'Failed to initialize with error', error.message))
    this.init_promise = ready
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

  async #init(ws_rpc: ChainWebSocket, statusCb: StatusCallback): Promise<Connected> {
    const read = <Result>(api: number, method: string) =>
      nodeAnswer(ws_rpc.call<Result>([api, method, []]), CONNECTING_MS)
    const readId = async (api: ApiName) => {
      this.#ids[api] = await read<number>(1, api)
    }
    const readChain = async () => {
      await readId('database')
      const chain_id = await read<string>(this.#ids.database, 'get_chain_id')
      if (!isExpectedChain(chain_id, this.url)) throw new Error(`The node serves another chain: ${chain_id}`)
      this.chain_id = chain_id
      return ChainConfig.setChainId(chain_id)
    }
    try {
      await ws_rpc.login('', '')
      const [network] = await Promise.all([readChain(), readId('network_broadcast'), readId('history')])
      if (wasConnected) statusCb('reconnect')
      wasConnected = true
      return [network, this.#net, this.#hist]
    } catch (error) {
      this.close()
      throw error
    }
  }

  async #exec<Result>(api: ApiName, method: string, params: readonly unknown[]): Promise<Result> {
    // If the login fails, the socket is closed and `call` rejects below.
    await this.init_promise?.catch(() => undefined)
    if (!this.#ws_rpc) throw new UnsentError('websocket state error:3')
    return this.#ws_rpc.call([this.#ids[api], method, params])
  }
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

  /** Sets which chains a node may serve. A connection to a node of any other chain fails, and nothing is read from it. */
  setChainCheck(check: ChainCheck): void {
    isExpectedChain = check
  },

  /** Only affects connections that are opened afterwards. */
  setRpcConnectionStatusCallback(callback: StatusCallback | undefined): void {
    statusCallback = callback
  },
}
