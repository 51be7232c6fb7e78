import { dispatcher, type Followed } from './dispatcher'

/**
 * Base class of the stores. Each change replaces the state, so that listeners can compare the previous one with the
 * current one.
 */
export abstract class BaseStore<State extends object> {
  #state: Readonly<State>
  readonly #listeners = new Set<(state: Readonly<State>) => void>()

  constructor(initial: State) {
    this.#state = initial
  }

  readonly getState = (): Readonly<State> => this.#state

  /** Calls back after every change, until the returned function is called. */
  readonly listen = (listener: (state: Readonly<State>) => void): (() => void) => {
    this.#listeners.add(listener)
    return () => this.#listeners.delete(listener)
  }

  protected setState(change: Partial<State>): void {
    this.#state = { ...this.#state, ...change }
    dispatcher.notify(this.#tell)
  }

  protected follow<Payload>(action: Followed<Payload>, handler: (payload: Payload) => void): void {
    action.handlers.add(handler)
  }

  /** Logs a listener that throws, and still calls the others. */
  readonly #tell = (): void => {
    for (const listener of [...this.#listeners]) {
      // An earlier listener may have removed this one.
      if (!this.#listeners.has(listener)) continue
      try {
        listener(this.#state)
      } catch (error) {
        console.error('listener of a store', error)
      }
    }
  }
}
