interface Line {
  readonly address: string
  /** Ends the line without a goodbye, as a lost network does. */
  readonly cut: () => void
}

export interface SocketCount {
  /** For each address of a node. */
  readonly attempts: Readonly<Record<string, number>>
  readonly open: Readonly<Record<string, number>>
  /** Attempts that wait for the node's answer now, and the most that ever waited together. */
  readonly waiting: number
  readonly mostWaiting: number
}

/** The lines between a world's pages and its nodes. */
export class Sockets {
  #attempts: Record<string, number> = {}
  #open = new Set<Line>()
  readonly #waiting = new Set<object>()
  #mostWaiting = 0

  /** Counts an attempt. Call the answer when it has come to an end, good or bad; further calls do nothing. */
  attempt(address: string): () => void {
    this.#attempts[address] = (this.#attempts[address] ?? 0) + 1
    const attempt = {}
    this.#waiting.add(attempt)
    this.#mostWaiting = Math.max(this.#mostWaiting, this.#waiting.size)
    return () => this.#waiting.delete(attempt)
  }

  opened(line: Line): void {
    this.#open.add(line)
  }

  closed(line: Line): void {
    this.#open.delete(line)
  }

  cut(address?: string): void {
    for (const line of this.#open) if (address === undefined || line.address === address) line.cut()
  }

  count(): SocketCount {
    const open: Record<string, number> = {}
    for (const { address } of this.#open) open[address] = (open[address] ?? 0) + 1
    return { attempts: { ...this.#attempts }, open, waiting: this.#waiting.size, mostWaiting: this.#mostWaiting }
  }
}
