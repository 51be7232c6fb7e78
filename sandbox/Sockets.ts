interface OpenSocket {
  readonly address: string
  /** Drops the connection without a close frame, as a lost network does. */
  readonly cut: () => void
}

export interface SocketCount {
  /** By the path of the address, such as "/ws/1". */
  readonly attempts: Readonly<Record<string, number>>
  readonly open: Readonly<Record<string, number>>
  /** Attempts that are waiting for an answer, and the most that ever were at the same time. */
  readonly waiting: number
  readonly mostWaiting: number
}

/** Counts and cuts the sockets between a world's pages and its peers. */
export class Sockets {
  #attempts: Record<string, number> = {}
  #open = new Set<OpenSocket>()
  readonly #waiting = new Set<object>()
  #mostWaiting = 0

  /** Counts an attempt to connect. Call the returned function when it has succeeded or failed. */
  attempt(address: string): () => void {
    this.#attempts[address] = (this.#attempts[address] ?? 0) + 1
    const attempt = {}
    this.#waiting.add(attempt)
    this.#mostWaiting = Math.max(this.#mostWaiting, this.#waiting.size)
    return () => this.#waiting.delete(attempt)
  }

  opened(socket: OpenSocket): void {
    this.#open.add(socket)
  }

  closed(socket: OpenSocket): void {
    this.#open.delete(socket)
  }

  cut(address?: string): void {
    for (const socket of this.#open) if (address === undefined || socket.address === address) socket.cut()
  }

  count(): SocketCount {
    const open: Record<string, number> = {}
    for (const { address } of this.#open) open[address] = (open[address] ?? 0) + 1
    return { attempts: { ...this.#attempts }, open, waiting: this.#waiting.size, mostWaiting: this.#mostWaiting }
  }
}
