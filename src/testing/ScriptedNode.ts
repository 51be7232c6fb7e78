import type { ChainNode } from '@chainlib/chain/ChainNode'
import type { ChainObject } from '@chainlib/chain/objects'

type Handler = (...params: never[]) => unknown

/** A chain node for tests. Returns the given objects, answers other calls by the handlers, and records all calls. */
export class ScriptedNode implements ChainNode {
  chain_id: string | undefined = '4018d7844c78f6a6c41c6a552b898022310fc5dec06da467ee7905a8dad512c8'
  readonly objects = new Map<string, ChainObject>()
  readonly calls: (readonly [method: string, ...params: unknown[]])[] = []
  readonly #handlers: Record<string, Handler>
  #notify: ((data: (ChainObject | string)[][]) => void) | undefined

  constructor(objects: readonly ChainObject[], handlers: Record<string, Handler> = {}) {
    for (const object of objects) this.objects.set(object.id, object)
    this.#handlers = {
      get_objects: (ids: readonly string[]) => ids.map(id => this.objects.get(id) ?? null),
      set_subscribe_callback: (notify: (data: (ChainObject | string)[][]) => void) => {
        this.#notify = notify
      },
      ...handlers,
    }
  }

  /** Sends a notice with changed records and ids of removed ones. */
  notice(...entries: readonly (ChainObject | string)[]): void {
    this.#notify?.(copy([entries]))
  }

  /** Returns the parameters of each call of a method. */
  asked(method: string): readonly (readonly unknown[])[] {
    return this.calls.flatMap(([called, ...params]) => (called === method ? [params] : []))
  }

  db_api() {
    return this.#api
  }

  history_api() {
    return this.#api
  }

  network_api() {
    return this.#api
  }

  readonly #api = {
    exec: async (method: string, params: readonly unknown[]) => {
      this.calls.push([method, ...params])
      const handler = this.#handlers[method]
      if (!handler) throw new Error(`unexpected call of ${method}`)
      return copy(await Reflect.apply(handler, undefined, params))
    },
  }
}

/** Returns new objects, as `JSON.parse` of a reply does. */
function copy(value: unknown) {
  return value === undefined ? null : JSON.parse(JSON.stringify(value))
}
