/** What a store or anybody else needs of an action to follow it. */
export interface Followed<Payload> {
  readonly handlers: Set<(payload: Payload) => void>
}

export interface Action<Payload, Args extends readonly unknown[] = [payload: Payload], Result = void>
  extends Followed<Payload> {
  (...args: Args): Result
  /** The same call when the present work is done: for stores that are handling an action, and for components that are drawing. */
  defer(...args: Args): void
}

export type Dispatch<Payload> = (payload: Payload) => void

class Dispatcher {
  #handling = false
  readonly #notices = new Set<() => void>()

  /** An action that hands its argument to the stores. */
  action<Payload = void>(): Action<Payload> {
    return this.asyncAction((dispatch: Dispatch<Payload>, payload: Payload) => dispatch(payload))
  }

  /** An action with work of its own. It dispatches at once, later or not at all; its caller gets what `run` returns. */
  asyncAction<Payload, Args extends readonly unknown[], Result>(
    run: (dispatch: Dispatch<Payload>, ...args: Args) => Result,
  ): Action<Payload, Args, Result> {
    const handlers = new Set<(payload: Payload) => void>()
    const dispatch = (payload: Payload) => this.#dispatch(handlers, payload)
    const call = (...args: Args) => run(dispatch, ...args)
    const defer = (...args: Args) => queueMicrotask(() => call(...args))
    return Object.assign(call, { handlers, defer })
  }

  /** Runs a change notice. While an action is being handled it waits, so that listeners find every store up to date. */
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

/** Every change of shared state passes through here: an action is called, the stores that follow it take the payload, and those that changed tell their listeners. */
export const altObj = new Dispatcher()
