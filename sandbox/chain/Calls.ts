import { type Disturbance, Disturbances } from '../Disturbances.ts'
import type { Clock } from '../peers.ts'

interface CallFilter {
  readonly method: string
  /** One of the node's addresses: "/ws/2". */
  readonly address?: string
  /** A name, id or key that occurs anywhere in the arguments. */
  readonly argument?: string
}

/** A disturbance of the calls that match. */
export type CallRule = Disturbance & CallFilter & { readonly times?: number }

export interface CallRecord {
  readonly address: string
  readonly method: string
  readonly params: readonly unknown[]
}

const maxRecords = 5_000

/** Records the node's calls and applies disturbances to them. */
export class Calls {
  /** Take the place of a call. */
  readonly #before: Disturbances
  /** Affect only the answer of a call that has run: delay, hang and cut. */
  readonly #after: Disturbances
  #records: CallRecord[] = []

  constructor(clock: Clock) {
    this.#before = new Disturbances(clock)
    this.#after = new Disturbances(clock)
  }

  disturb({ method, address, argument, ...rule }: CallRule): void {
    const disturbances = rule.do === 'refuse' || rule.do === 'answer' ? this.#before : this.#after
    disturbances.add({ ...rule, path: pathOf({ method, address, argument }) })
  }

  calm({ method, ...rest }: Partial<CallFilter>): void {
    const path = method === undefined ? undefined : pathOf({ method, ...rest })
    this.#before.lift(path)
    this.#after.lift(path)
  }

  record(call: CallRecord): void {
    this.#records.push(call)
    if (this.#records.length > 2 * maxRecords) this.#records = this.#records.slice(-maxRecords)
  }

  /** Oldest first. */
  recorded(method?: string): readonly CallRecord[] {
    return this.#records.filter(call => method === undefined || call.method === method)
  }

  /** Returns the disturbance that replaces the call, if any. */
  async before(call: CallRecord) {
    const disturbance = await this.#before.meet(textOf(call))
    return disturbance?.do === 'cut' ? undefined : disturbance
  }

  /** Delays the answer. Returns true if the connection closes instead. */
  async after(call: CallRecord): Promise<boolean> {
    return (await this.#after.meet(textOf(call))) !== undefined
  }
}

function textOf({ address, method, params }: CallRecord): string {
  return `${address} ${method} ${JSON.stringify(params)}`
}

function pathOf({
  method,
  address = '',
  argument,
}: {
  method: string
  address?: string | undefined
  argument?: string | undefined
}): string {
  return `${address} ${method} *${argument === undefined ? '' : `${JSON.stringify(argument)}*`}`
}
