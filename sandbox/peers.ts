/** The time of one world. Its timers end with the world. */
export interface Clock {
  /** Milliseconds since 1970. */
  now(): number
  /** Runs `task` once, after `ms` of the world's time. Returns a function that cancels the timer. */
  after(ms: number, task: () => void): () => void
  /**
   * Runs `task` every `ms` until it is cancelled. A timer that may skip runs once when the clock is put forward, at the end:
   * a quarter has eight million blocks.
   */
  every(ms: number, task: () => void, options?: { readonly maySkip?: boolean }): () => void
}

/** What each peer gets from its world. */
export interface Surroundings {
  readonly seed: string
  readonly clock: Clock
  /** Returns a number from 0 up to 1. The same seed gives the same sequence. */
  random(): number
}

/** The peer's side of a websocket. */
export interface Socket {
  send(text: string): void
  close(code?: number): void
}

export interface Connection {
  receive(text: string): void
  /** Called once the socket is closed, by either side. */
  closed(): void
}

/** A peer behind a websocket. `address` is the path that the page connected to, such as "/ws/1". */
export interface SocketPeer {
  connect(socket: Socket, address: string, query: ServiceRequest['query']): Connection
}

export interface ServiceRequest {
  readonly method: string
  /** Below the peer's own root: "/api/language/default". */
  readonly path: string
  readonly query: Readonly<Record<string, string>>
  /** Names in lower case. */
  readonly headers: Readonly<Record<string, string>>
  /** Empty where `form` is set. */
  readonly body: string
  /** The parts of a multipart request, in their order. */
  readonly form?: ReadonlyMap<string, string | UploadedFile>
}

export interface UploadedFile {
  readonly name: string
  readonly type: string
  readonly bytes: Uint8Array
}

export interface Reply {
  readonly status: number
  /** Media type of a body that is sent as it is, such as a picture. Any other body is sent as JSON. */
  readonly type?: string
  /** File name under which a browser saves the body instead of showing it. */
  readonly attachment?: string
  readonly body: unknown
}

/** A peer behind HTTP. */
export interface ServicePeer {
  /** Undefined if the peer has no such endpoint. */
  answer(request: ServiceRequest): Reply | undefined
  /** A refusal in this peer's format. */
  refuse(text: string): Reply
}

/**
 * Functions by which tests and developers change a peer, listed in controls.ts. Each takes one record, which can be sent as
 * JSON: `world.control('chain.makeBlock', { count: 2 })`.
 */
export interface Control {
  // A method, so that each control can declare the type of its record.
  run(options: unknown): unknown
}
export type Controls = Readonly<Record<string, Control['run']>>
