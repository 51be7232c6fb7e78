import { chainNode } from '@chainlib/chain/ChainNode'
import {
  Apis,
  type ApisInstance,
  type Attempt,
  type Connected,
  checkAddress,
  connect,
  type Turn,
  takeTurn,
} from './Apis'
import { ChainWebSocket } from './ChainWebSocket'

interface ManagerOptions {
  readonly url: string
  readonly urls: readonly string[]
  readonly autoFallback?: boolean
}

/** Connects to the preferred node, or to the first other one that answers if this fails. */
export class Manager {
  /** Tried first. Replaced by the node of each successful connection. */
  url: string
  /** Tried next, in this order. */
  urls: readonly string[]
  /** Whether the loss of a ready connection starts a fallback. */
  autoFallback: boolean

  #connected: ApisInstance | undefined
  #fallback: { readonly turn: Turn; readonly outcome: Promise<Connected> } | undefined

  constructor({ url, urls, autoFallback = false }: ManagerOptions) {
    this.url = url
    this.urls = urls.filter(other => other !== url)
    this.autoFallback = autoFallback
  }

  static close(): Promise<void> {
    return Apis.close()
  }

  get isConnected(): boolean {
    return this.#connected !== undefined && this.#connected === chainNode()
  }

  /** Connects to one node, without a fallback. */
  async connect(url = this.url): Promise<Connected> {
    const attempt = connect(url)
    takeTurn()
    return this.#follow(attempt)
  }

  /** Tries one node after the other. A call during a running fallback returns the promise of that one. */
  connectWithFallback(): Promise<Connected> {
    if (!this.#fallback || this.#fallback.turn.over) {
      const turn = takeTurn()
      this.#fallback = { turn, outcome: this.#tryEach(turn) }
    }
    return this.#fallback.outcome
  }

  /**
   * Returns the milliseconds that each node takes to log in, the fastest first. Leaves out nodes that fail, and removes
   * them from the lists, unless all fail: then this device is probably offline. Calls `onLogin` as soon as a node has
   * logged in.
   */
  async checkConnections(
    rpc_user = '',
    rpc_password = '',
    onLogin?: (url: string) => void,
  ): Promise<Readonly<Record<string, number>>> {
    const urls = [...this.urls, this.url]
    const latencies = new Map<string, number>()
    await Promise.all(
      urls.map(async url => {
        try {
          latencies.set(url, await measureLogin(url, rpc_user, rpc_password))
          onLogin?.(url)
        } catch (error) {
          this.logFailure('checkConnections', url, error)
        }
      }),
    )
    const failed = urls.filter(url => !latencies.has(url))
    console.info(`Checked ${urls.length} connections, ${failed.length} failed`)
    if (latencies.size > 0) {
      this.urls = this.urls.filter(url => !failed.includes(url))
      if (failed.includes(this.url)) this.url = this.urls[0] ?? this.url
    }
    const answered = urls.flatMap(url => {
      const latency = latencies.get(url)
      return latency === undefined ? [] : [[url, latency] as const]
    })
    return Object.fromEntries(answered.sort(([, a], [, b]) => a - b))
  }

  logFailure(method: string, url: string, error: unknown): void {
    const reason = error instanceof Error && error.message ? ` Error: ${JSON.stringify(error.message)}` : ''
    console.error(method, `Failed to connect to ${url}${reason}`)
  }

  async #tryEach(turn: Turn): Promise<Connected> {
    const urls = [this.url, ...this.urls]
    let cause: unknown
    try {
      for (const url of urls) {
        try {
          return await this.#follow(connect(url))
        } catch (error) {
          if (turn.over) throw error
          cause = error
        }
      }
    } finally {
      turn.over = true
    }
    const tried = JSON.stringify([...this.urls, this.url])
    throw new Error(`Tried ${urls.length} connections, none of which worked: ${tried}`, { cause })
  }

  async #follow({ instance, ready }: Attempt): Promise<Connected> {
    const connected = await ready
    this.url = instance.url
    this.#connected = instance
    instance.on_lost = () => {
      // The status callback reports the outcome.
      if (this.autoFallback) this.connectWithFallback().catch(() => undefined)
    }
    return connected
  }
}

async function measureLogin(url: string, user: string, password: string): Promise<number> {
  checkAddress(url)
  const start = performance.now()
  const socket = new ChainWebSocket(url)
  try {
    await socket.login(user, password)
    return Math.ceil(performance.now() - start)
  } finally {
    socket.close()
  }
}
