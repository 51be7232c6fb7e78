import { type Disturbance, Disturbances } from '../Disturbances.ts'
import type { Clock } from '../peers.ts'

interface Called {
  readonly method: string
  /** One of the node's addresses: "/ws/2". */
  readonly address?: string
  /** A name, id or key that stands somewhere among the arguments. */
  readonly argument?: string
}

/** What goes wrong with a method: with every call of it, or with those to an address or with an argument. */
export type CallRule = Disturbance & Called & { readonly times?: number }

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

  disturb({ method, address, argument, ...rule }: CallRule): void {
    const disturbances = rule.do === 'refuse' || rule.do === 'answer' ? this.#before : this.#after
    disturbances.add({ ...rule, path: pathOf({ method, address, argument }) })
  }

  calm({ method, ...rest }: Partial<Called>): void {
    const path = method === undefined ? undefined : pathOf({ method, ...rest })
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
  async before(call: CallRecord) {
    const found = await this.#before.meet(textOf(call))
    return found?.do === 'cut' ? undefined : found
  }

  /** Holds the answer back as long as it is to be. True: the line ends in place of an answer. */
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
