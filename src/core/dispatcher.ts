/** The part of an action that stores and listeners subscribe to. */
export interface Followed<Payload> {
  readonly handlers: Set<(payload: Payload) => void>
}

export interface Action<Payload, Args extends readonly unknown[] = [payload: Payload], Result = void>
  extends Followed<Payload> {
  (...args: Args): Result
  /**
   * Calls the action in a microtask. For stores that are handling another action, and for components that are
   * rendering.
   */
  defer(...args: Args): void
}

export type Dispatch<Payload> = (payload: Payload) => void

class Dispatcher {
  #handling = false
  readonly #notices = new Set<() => void>()

  /** Returns an action that passes its argument to the stores. */
  action<Payload = void>(): Action<Payload> {
    return this.asyncAction((dispatch: Dispatch<Payload>, payload: Payload) => dispatch(payload))
  }

  /**
   * Returns an action with work of its own. `run` may call `dispatch` at once, later or never; its result goes to the
   * caller.
   */
  asyncAction<Payload, Args extends readonly unknown[], Result>(
    run: (dispatch: Dispatch<Payload>, ...args: Args) => Result,
  ): Action<Payload, Args, Result> {
    const handlers = new Set<(payload: Payload) => void>()
    const dispatch = (payload: Payload) => this.#dispatch(handlers, payload)
    const call = (...args: Args) => run(dispatch, ...args)
    const defer = (...args: Args) => queueMicrotask(() => call(...args))
    return Object.assign(call, { handlers, defer })
  }

  /**
   * Calls a store's listeners. While an action is being handled they wait, so that they find every store up to date.
   */
  notify(notice: () => void): void {
    if (this.#handling) this.#notices.add(notice)
    else notice()
  }

  #dispatch<Payload>(handlers: Followed<Payload>['handlers'], payload: Payload): void {
    if (this.#handling) throw new Error('A store called an action while it was handling another: use `defer`.')
    this.#handling = true
    try {
      for (const handler of handlers) handler(payload)
    } finally {
      this.#handling = false
      const notices = [...this.#notices]
      this.#notices.clear()
      for (const notice of notices) notice()
    }
  }
}

/**
 * The app's dispatcher. An action passes its payload to the stores that follow it; stores that have changed then notify
 * their listeners.
 */
export const dispatcher = new Dispatcher()
