import type { Connection, SocketPeer } from '../peers.ts'
import type { World } from '../world.ts'

type Network = Pick<World, 'sockets' | 'disturbances'>

/**
 * The browser's `WebSocket` inside one process, for unit tests:
 * `vi.stubGlobal('WebSocket', LocalSocket.to(world.chain, world))`.
 * The disturbances and cuts of the world's sockets apply here too.
 */
export class LocalSocket extends EventTarget {
  static readonly CONNECTING = 0
  static readonly OPEN = 1
  static readonly CLOSING = 2
  static readonly CLOSED = 3

  readonly url: string
  readyState = LocalSocket.CONNECTING
  onopen: ((event: Event) => void) | null = null
  onmessage: ((event: MessageEvent<string>) => void) | null = null
  onerror: ((event: Event) => void) | null = null
  onclose: ((event: Event) => void) | null = null
  #connection: Connection | undefined
  #onClosed = () => {}

  constructor(url: string | URL, peer: SocketPeer, network?: Network) {
    super()
    this.url = String(new URL(url))
    if (!/^wss?:/.test(this.url)) throw new DOMException('The URL is not that of a websocket.', 'SyntaxError')
    void this.#connect(new URL(url), peer, network)
  }

  /** Returns a class that replaces `WebSocket` in a test. */
  static to(peer: SocketPeer, network?: Network) {
    return class extends LocalSocket {
      constructor(url: string | URL) {
        super(url, peer, network)
      }
    }
  }

  send(text: string): void {
    if (this.readyState === LocalSocket.CONNECTING) throw new DOMException('Still connecting.', 'InvalidStateError')
    if (this.readyState === LocalSocket.OPEN) later(() => this.#connection?.receive(text))
  }

  close(): void {
    if (this.readyState >= LocalSocket.CLOSING) return
    const wasOpen = this.readyState === LocalSocket.OPEN
    this.readyState = LocalSocket.CLOSING
    later(() => this.#end(wasOpen))
  }

  async #connect({ pathname: address, searchParams }: URL, peer: SocketPeer, network?: Network): Promise<void> {
    const attemptEnded = network?.sockets.attempt(address)
    const disturbance = await network?.disturbances.meet(address)
    attemptEnded?.()
    if (this.readyState !== LocalSocket.CONNECTING) return
    if (disturbance) {
      this.#end(false)
      return
    }
    const socket = { address, cut: () => this.#end(true) }
    network?.sockets.opened(socket)
    this.#onClosed = () => network?.sockets.closed(socket)
    this.#connection = peer.connect(
      {
        send: text => later(() => this.#receive(text)),
        close: () => this.close(),
      },
      address,
      Object.fromEntries(searchParams),
    )
    this.readyState = LocalSocket.OPEN
    this.#dispatch(new Event('open'), this.onopen)
  }

  #receive(data: string): void {
    if (this.readyState === LocalSocket.OPEN) this.#dispatch(new MessageEvent('message', { data }), this.onmessage)
  }

  #end(wasOpen: boolean): void {
    if (this.readyState === LocalSocket.CLOSED) return
    this.readyState = LocalSocket.CLOSED
    this.#onClosed()
    this.#connection?.closed()
    if (!wasOpen) this.#dispatch(new Event('error'), this.onerror)
    this.#dispatch(new Event('close'), this.onclose)
  }

  #dispatch<E extends Event>(event: E, handler: ((event: E) => void) | null): void {
    handler?.call(this, event)
    this.dispatchEvent(event)
  }
}

/** Socket events are asynchronous. A timer would need a tick in tests with fake timers. */
function later(task: () => void): void {
  void Promise.resolve().then(task)
}
