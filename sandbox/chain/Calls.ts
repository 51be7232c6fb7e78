import { type Disturbance, Disturbances } from '../Disturbances.ts'
import type { Clock } from '../peers.ts'

/** What goes wrong with a method: with every call of it, or with those that name `argument`. */
export type CallRule = Disturbance & {
  readonly method: string
  /** A name, id or key that stands somewhere among the arguments. */
  readonly argument?: string
  readonly times?: number
}

export interface CallRecord {
  readonly address: string
  readonly method: string
  readonly params: readonly unknown[]
}

const recordsKept = 5_000

/** The calls that the node has received, and what is to go wrong with them. */
export class Calls {
  /** A refused call is not carried out. With delay, hang and cut the node does its work, and only the answer suffers. */
  readonly #before: Disturbances
  readonly #after: Disturbances
  #records: CallRecord[] = []

  constructor(clock: Clock) {
    this.#before = new Disturbances(clock)
    this.#after = new Disturbances(clock)
  }

  disturb({ method, argument, ...rule }: CallRule): void {
    const disturbances = rule.do === 'refuse' || rule.do === 'answer' ? this.#before : this.#after
    disturbances.add({ ...rule, path: pathOf(method, argument) })
  }

  calm({ method, argument }: { readonly method?: string; readonly argument?: string }): void {
    const path = method === undefined ? undefined : pathOf(method, argument)
    this.#before.lift(path)
    this.#after.lift(path)
  }

  record(call: CallRecord): void {
    this.#records.push(call)
    if (this.#records.length > 2 * recordsKept) this.#records = this.#records.slice(-recordsKept)
  }

  /** The newest ones, oldest first. */
  recorded(method?: string): readonly CallRecord[] {
    return this.#records.filter(call => method === undefined || call.method === method)
  }

  /** What the caller gets in place of the method's work. */
  async before(method: string, params: readonly unknown[]) {
    const found = await this.#before.meet(`${method} ${JSON.stringify(params)}`)
    return found?.do === 'cut' ? undefined : found
  }

  /** Holds the answer back as long as it is to be. True: the line ends in place of an answer. */
  async after(method: string, params: readonly unknown[]): Promise<boolean> {
    return (await this.#after.meet(`${method} ${JSON.stringify(params)}`)) !== undefined
  }
}

function pathOf(method: string, argument: string | undefined): string {
  return argument === undefined ? `${method} *` : `${method} *${JSON.stringify(argument)}*`
}
