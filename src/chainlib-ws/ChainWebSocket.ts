import { CONNECTING_MS, ConnectionError, NodeError, nodeAnswer, UnsentError } from '@chainlib/chain/ChainNode'

const keep_alive_interval = 5000
/** Both limits are numbers of intervals. */
const max_send_life = 5
const max_recv_life = 2 * max_send_life

/**
 * Methods whose first argument is a callback. The node gets the id of the call instead, and sends it with each notice.
 */
const subscribing = new Set([
  'set_subscribe_callback',
  'subscribe_to_market',
  'broadcast_transaction_with_callback',
  'set_pending_transaction_callback',
])
/** Methods whose first argument is the callback of the subscription to end. It is not sent. */
const unsubscribing = new Set(['unsubscribe_from_market', 'unsubscribe_from_accounts'])

/** Key of the promise for the open socket in the map of waiting calls, whose ids start at 1. */
const opening = 0

export type SocketStatus = 'open' | 'error' | 'closed'

type Callback = (data: unknown) => void

/** Declared as methods, which accept promises of any result type. */
interface Waiting {
  resolve(result: unknown): void
  reject(reason: Error): void
}

interface Reply {
  readonly method?: undefined
  readonly id: number
  readonly result?: unknown
  readonly error?: unknown
}

interface Notice {
  readonly method: 'notice'
  readonly params?: readonly [subscription: number, data: unknown]
}

type Message = Reply | Notice | null

/** Returns the id of the call that a message belongs to. */
function callOf(message: Message): number | undefined {
  return message?.method === 'notice' ? message.params?.[0] : message?.id
}

function isCallback(value: unknown): value is Callback {
  return typeof value === 'function'
}

function toNodeError(error: unknown): NodeError {
  if (typeof error !== 'object' || error === null || !('message' in error)) return new NodeError(JSON.stringify(error))
  const code = 'code' in error && typeof error.code === 'number' ? error.code : undefined
  return new NodeError(String(error.message), code, 'data' in error ? error.data : undefined)
}

/** JSON-RPC over one websocket. It does not reconnect. */
export class ChainWebSocket {
  readonly url: string
  closed = false
  /** Settles when the socket is open, or rejects if it does not open. */
  readonly opened: Promise<void>
  /** Called after everything else when the socket has closed. */
  on_close: (() => void) | undefined

  readonly #statusCb: ((status: SocketStatus) => void) | undefined
  readonly #keepAliveCb: (() => void) | undefined
  readonly #socket: WebSocket | undefined
  #connectTimer: ReturnType<typeof setTimeout> | undefined
  #tickTimer: ReturnType<typeof setInterval> | undefined
  #send_life = max_send_life
  #recv_life = max_recv_life

  #cbId = 0
  readonly #cbs = new Map<number, Waiting>()
  /** Callbacks by the id of the call that subscribed them. */
  readonly #subs = new Map<number, Callback>()
  /** By the id of an unsubscribing call: id of the subscription to remove when its reply arrives. */
  readonly #unsub = new Map<number, number>()
  /** Messages that `hold` keeps back, in the order in which they came. */
  #held: { readonly lastCall: number; readonly messages: Message[] } | undefined

  constructor(
    url: string,
    statusCb?: (status: SocketStatus) => void,
    connectTimeout = 5000,
    /** Called when nothing has been sent for 25 s. */
    keepAliveCb?: () => void,
  ) {
    this.url = url
    this.#statusCb = statusCb
    this.#keepAliveCb = keepAliveCb
    this.opened = this.#waitFor(opening)
    this.opened.catch(() => undefined)
    try {
      this.#socket = new WebSocket(url)
    } catch (cause) {
      this.closed = true
      this.#failWaiting(new ConnectionError('Invalid url', { cause }))
      return
    }
    this.#socket.addEventListener('open', () => this.#onOpen())
    this.#socket.addEventListener('message', ({ data }) => this.#onMessage(data))
    this.#socket.addEventListener('error', () => this.#onError())
    this.#socket.addEventListener('close', () => this.#end())
    this.#connectTimer = setTimeout(() => {
      this.#end(new ConnectionError(`Connection attempt timed out after ${connectTimeout / 1000}s`))
    }, connectTimeout)
  }

  async login(user: string, password: string): Promise<unknown> {
    await this.opened
    return nodeAnswer(this.call([1, 'login', [user, password]]), CONNECTING_MS)
  }

  /**
   * Rejects with a `NodeError` if the node replies with an error, and with an `UnsentError` if nothing was sent. After
   * any other error the node may have executed the call.
   */
  call<Result>([api, method, args]: readonly [api: number, method: string, args: readonly unknown[]]): Promise<Result> {
    const state = this.closed ? 3 : this.#socket?.readyState
    if (state !== 1) return Promise.reject(new UnsentError(`websocket state error:${state}`))

    this.#cbId += 1
    const id = this.#cbId
    const [callback, ...others] = args
    let sentArgs = args
    if (subscribing.has(method)) {
      sentArgs = [id, ...others]
      if (isCallback(callback)) this.#subs.set(id, callback)
    } else if (unsubscribing.has(method)) {
      if (!isCallback(callback)) throw new Error('First parameter of unsub must be the original callback')
      sentArgs = others
      const subscription = [...this.#subs].find(([, subscribed]) => subscribed === callback)
      if (subscription) this.#unsub.set(id, subscription[0])
    }
    const request = JSON.stringify({ method: 'call', params: [api, method, sentArgs], id })

    this.#send_life = max_send_life
    const reply = this.#waitFor<Result>(id)
    this.#socket?.send(request)
    return reply
  }

  /** Keeps back the answers and notices of all later calls until `release`. */
  hold(): void {
    this.#held = { lastCall: this.#cbId, messages: [] }
  }

  release(): void {
    const { messages = [] } = this.#held ?? {}
    this.#held = undefined
    for (const message of messages) this.#handle(message)
  }

  /** Does not wait for the socket's close event, which may come late if the connection is lost. */
  async close(): Promise<void> {
    this.#end()
  }

  #waitFor<Result>(id: number): Promise<Result> {
    return new Promise((resolve, reject) => {
      this.#cbs.set(id, { resolve, reject })
    })
  }

  #failWaiting(reason: Error): void {
    for (const waiting of this.#cbs.values()) waiting.reject(reason)
    this.#cbs.clear()
  }

  #onOpen(): void {
    clearTimeout(this.#connectTimer)
    this.#tickTimer = setInterval(() => this.#tick(), keep_alive_interval)
    this.#statusCb?.('open')
    this.#cbs.get(opening)?.resolve(undefined)
    this.#cbs.delete(opening)
  }

  #onError(): void {
    if (this.closed) return
    this.#statusCb?.('error')
    this.#end(this.#cbs.has(opening) ? new ConnectionError('Connection failed') : undefined)
  }

  #onMessage(text: unknown): void {
    if (this.closed || typeof text !== 'string') return
    this.#recv_life = max_recv_life
    let message: Message
    try {
      message = JSON.parse(text)
    } catch {
      return
    }
    if (this.#held && (callOf(message) ?? 0) > this.#held.lastCall) this.#held.messages.push(message)
    else this.#handle(message)
  }

  #handle(message: Message): void {
    const matched = message?.method === 'notice' ? this.#onNotice(message) : this.#onReply(message)
    if (!matched) console.warn('Warning: unknown websocket response: ', message)
  }

  #onNotice({ params }: Notice): boolean {
    if (!Array.isArray(params)) return false
    const [subscription, data] = params
    const callback = this.#subs.get(subscription)
    try {
      callback?.(data)
    } catch (error) {
      console.error('A notice could not be handled', error)
    }
    return callback !== undefined
  }

  #onReply(reply: Reply | null): boolean {
    const waiting = reply && this.#cbs.get(reply.id)
    if (!waiting) return false
    if (reply.error) waiting.reject(toNodeError(reply.error))
    else waiting.resolve(reply.result)
    this.#cbs.delete(reply.id)

    const subscription = this.#unsub.get(reply.id)
    if (subscription !== undefined) this.#subs.delete(subscription)
    this.#unsub.delete(reply.id)
    return true
  }

  #tick(): void {
    this.#recv_life -= 1
    if (this.#recv_life === 0) {
      console.error(`${this.url} connection is dead, terminating ws`)
      this.#end()
      return
    }
    this.#send_life -= 1
    if (this.#send_life === 0) {
      this.#keepAliveCb?.()
      this.#send_life = max_send_life
    }
  }

  #end(reason = new ConnectionError('connection closed')): void {
    if (this.closed) return
    this.closed = true
    clearTimeout(this.#connectTimer)
    clearInterval(this.#tickTimer)
    this.#socket?.close()
    this.#failWaiting(reason)
    this.#statusCb?.('closed')
    this.on_close?.()
  }
}
