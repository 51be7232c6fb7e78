/** The time of one world. Its timers end with the world. */
export interface Clock {
  /** Milliseconds since 1970. */
  now(): number
  /** Runs `task` once, after `ms` of the world's time. Returns a function that cancels the timer. */
  after(ms: number, task: () => void): () => void
  /**
   * Runs `task` every `ms` until it is cancelled. A timer that may skip runs once when the clock is put forward, at the end:
   * a quarter has two million blocks.
   */
  every(ms: number, task: () => void, options?: { readonly maySkip?: boolean }): () => void
}

/** What a world hands to each peer that lives in it. */
export interface Surroundings {
  readonly seed: string
  readonly clock: Clock
  /** From 0 up to 1: the same row of numbers for the same seed. */
  random(): number
}

/** The peer's end of a socket: what it can do to the app's page. */
export interface Socket {
  send(text: string): void
  close(code?: number): void
}

export interface Connection {
  receive(text: string): void
  /** The socket has ended, whoever ended it. Nothing can be sent from now on. */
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
  /** `undefined`: the peer has no such endpoint. */
  answer(request: ServiceRequest): Reply | undefined
  /** How this peer says no. */
  refuse(text: string): Reply
}

/**
 * What tests and developers can do to a peer: functions by name, each with one record that can travel as JSON.
 * They are listed in controls.ts, and called as `world.control('chain.makeBlock', { count: 2 })`.
 */
export interface Control {
  // Written as a method, so that each control can name the record it wants.
  run(wishes: unknown): unknown
}
export type Controls = Readonly<Record<string, Control['run']>>
