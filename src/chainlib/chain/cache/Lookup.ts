import type { Answer } from '../objects'

/** Values by key. `get` requests a missing one, also after a failure. `read` must log its own failures. */
export class Lookup<T> {
  readonly #read: (key: string) => Promise<T | null>
  readonly #changed: () => void
  readonly #answers = new Map<string, T | null>()
  readonly #asked = new Map<string, Promise<unknown>>()
  #snapshot: ReadonlyMap<string, T | null> | undefined

  /** Calls `changed` after each answer. */
  constructor(read: (key: string) => Promise<T | null>, changed: () => void) {
    this.#read = read
    this.#changed = changed
  }

  get(key: string): Answer<T> {
    const held = this.#answers.get(key)
    if (held === undefined && !this.#asked.has(key)) this.#ask(key)
    return held
  }

  /** Returns a known value without requesting a missing one. */
  held(key: string): Answer<T> {
    return this.#answers.get(key)
  }

  /** Whether the value is known or has been requested. */
  knows(key: string): boolean {
    return this.#answers.has(key) || this.#asked.has(key)
  }

  /** Stores a value from another source. A pending request for this key will not replace it. */
  set(key: string, value: T | null): void {
    this.#asked.delete(key)
    if (this.#answers.get(key) === value) return
    this.#answers.set(key, value)
    this.#snapshot = undefined
  }

  forget(key: string): void {
    this.#asked.delete(key)
    if (this.#answers.delete(key)) this.#snapshot = undefined
  }

  /** Returns all known values. Each change creates a new map. */
  all(): ReadonlyMap<string, T | null> {
    this.#snapshot ??= new Map(this.#answers)
    return this.#snapshot
  }

  #ask(key: string): void {
    const request = this.#read(key)
    this.#asked.set(key, request)
    const isOpen = () => this.#asked.get(key) === request
    request.then(
      value => {
        if (isOpen()) this.set(key, value)
        this.#changed()
      },
      () => {
        if (isOpen()) this.#asked.delete(key)
      },
    )
  }
}
