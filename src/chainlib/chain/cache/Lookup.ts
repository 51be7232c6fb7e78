import type { Answer } from '../objects'

/**
 * Answers by key, each requested once. After a failure, the next call requests it again. `read` must log its own
 * failures.
 */
export class Lookup<T> {
  readonly #read: (key: string) => Promise<T | null>
  readonly #changed: () => void
  readonly #answers = new Map<string, T | null>()
  readonly #asked = new Map<string, Promise<unknown>>()
  #snapshot: ReadonlyMap<string, T | null> | undefined

  /** `changed` is called after each answer. */
  constructor(read: (key: string) => Promise<T | null>, changed: () => void) {
    this.#read = read
    this.#changed = changed
  }

  get(key: string): Answer<T> {
    const held = this.#answers.get(key)
    if (held === undefined && !this.#asked.has(key)) this.#ask(key)
    return held
  }

  /** Without asking. */
  held(key: string): Answer<T> {
    return this.#answers.get(key)
  }

  /** Held, known to be absent, or on its way. */
  knows(key: string): boolean {
    return this.#answers.has(key) || this.#asked.has(key)
  }

  /** Stores what another read or a notice brings. It takes precedence over a request that is still running. */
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

  /** All answers; a new map after each change. */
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
