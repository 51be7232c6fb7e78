/*
 * Serves one client of the node over its socket. A received text is parsed into a call, which runs
 * through an API number that the client got after its login, and the reply goes out under the
 * call's id. API methods receive the connection as their caller; the subscriptions and watched ids
 * set on it decide which changes are sent as notices. Replies and notices share one way out, which
 * drops them once the connection has closed.
 */
import type { Connection, Socket } from '../peers.ts'
import { Arguments } from './Arguments.ts'
import { chainTime, msOfTime } from './amounts.ts'
import type { Chain } from './Chain.ts'
import type { Market } from './market/markets.ts'
import { apis, type Caller } from './methods.ts'
import type { Changes } from './Objects.ts'

/** A client's connection: receives calls, sends answers and notices. */
export class NodeConnection implements Connection, Caller {
  readonly address: string
  readonly #chain: Chain
  readonly #socket: Socket
  /** API names by the numbers that this client was given. */
  readonly #apis = new Map<number, string>()
  readonly #firstApi: number
  /** Ids of the objects whose changes are reported. */
  readonly #watched = new Set<string>()
  /** Notice numbers by market. */
  readonly #markets = new Map<string, number>()
  #loggedIn = false
  #notices: { readonly number: number; readonly all: boolean } | undefined
  #open = true

  constructor(chain: Chain, socket: Socket, address: string, firstApi: number) {
    this.#chain = chain
    this.#socket = socket
    this.address = address
    this.#firstApi = firstApi
  }

  receive(text: string): void {
    const call = readCall(text)
    // Not awaited: a slow call does not hold up later ones, so replies can come in another order
    // and are told apart by id.
    if (call) void this.#answer(call)
    else this.#send({ id: null, error: { code: 1, message: 'not a call' } })
  }

  closed(): void {
    this.#open = false
    this.#chain.forget(this)
  }

  get subscribed(): boolean {
    return this.#notices !== undefined
  }

  subscribe(number: number, all: boolean): void {
    // A second subscription replaces the first, while the watched ids stay.
    this.#notices = { number, all }
  }

  watch(ids: readonly string[]): void {
    for (const id of ids) this.#watched.add(id)
  }

  subscribeToMarket(number: number, market: Market): void {
    this.#markets.set(String(market), number)
  }

  unsubscribeFromMarket(market: Market): void {
    this.#markets.delete(String(market))
  }

  reportMarkets(events: ReadonlyMap<string, readonly unknown[]>): void {
    for (const [market, number] of this.#markets) {
      const items = events.get(market)
      if (items) this.notify(number, [items])
    }
  }

  /** Sends the changes of watched objects. */
  report({ added, changed, removed }: Changes): void {
    if (!this.#notices) return
    const { number, all } = this.#notices
    // Watching an account includes its new objects.
    for (const { id, owner, seller, borrower } of added) {
      // Must run before the filter below, so that a new balance or order of a watched account is
      // reported at once, and its later changes too.
      if (this.#watched.has(String(owner ?? seller ?? borrower))) this.#watched.add(id)
    }
    const isWatched = ({ id }: { readonly id: string }) => this.#watched.has(id)
    // With all, new objects skip the filter; changed and removed ones do not. delete returns true
    // only for a watched id, so it filters and forgets the id in one step.
    const items = [
      ...(all ? added : added.filter(isWatched)),
      ...changed.filter(isWatched),
      ...removed.map(({ id }) => id).filter(id => this.#watched.delete(id)),
    ]
    if (items.length > 0) this.notify(number, [items])
  }

  notify(number: number, data: unknown): void {
    this.#send({ method: 'notice', params: [number, data] })
  }

  async #answer({ id, api, method, params }: Call): Promise<void> {
    const calls = this.#chain.calls
    const call = { address: this.address, method, params }
    calls.record(call)
    const disturbance = await calls.before(call)
    let reply: object
    // Gives a ready result without running the method. Any other disturbance returned here is
    // thrown inside the try, so the client sees it as a failure of the method.
    if (disturbance?.do === 'answer') reply = { id, result: disturbance.body }
    else {
      try {
        if (disturbance) throw new Error(disturbance.text ?? 'refused on request')
        // JSON leaves out undefined, so without null the reply would have no result.
        reply = { id, result: this.#run(api, method, params) ?? null }
      } catch (error) {
        reply = { id, error: { code: 1, message: error instanceof Error ? error.message : String(error) } }
      }
    }
    // Asked only after the method has run, so its effects remain even if the socket is closed
    // instead of a reply.
    if (await calls.after(call)) this.#socket.close()
    else this.#send(reply)
  }

  #run(api: number, method: string, params: readonly unknown[]): unknown {
    if (api === 1) return this.#login(method)
    const name = this.#apis.get(api)
    if (name === undefined) throw new Error(`${method}: this connection has no API ${api}`)
    const run = apis[name]?.[method]
    if (!run) throw new Error(`${method}: the API "${name}" has no such method`)
    return run(this.#chain.nodeAt(this.address), new Arguments(method, params), this)
  }

  #login(method: string): unknown {
    if (method === 'login') {
      this.#loggedIn = true
      return true
    }
    if (!this.#loggedIn) throw new Error(`${method}: log in first`)
    // The number is the API's place in apis added to this connection's first number: with 10 as
    // the first, the third API gets 12. Asking twice gives the same number.
    const index = Object.keys(apis).indexOf(method)
    if (index < 0) throw new Error(`${method}: this node offers no such API`)
    this.#apis.set(this.#firstApi + index, method)
    return this.#firstApi + index
  }

  #send(message: object): void {
    if (!this.#open) return
    const lead = this.#chain.misdatedBy(this.address)
    this.#socket.send(JSON.stringify(message, lead ? (_, value) => datedAhead(value, lead) : undefined))
  }
}

/** Returns a block and the head block's record with a later time, and anything else as it is. */
function datedAhead(value: unknown, ms: number): unknown {
  // stringify calls this for each value, however deep, and then walks the returned copy. The new
  // time is a text, which passes unchanged, so nothing is shifted twice.
  if (typeof value !== 'object' || value === null) return value
  const later = (time: unknown) => chainTime(msOfTime(String(time)) + ms)
  if ('witness_signature' in value && 'timestamp' in value) return { ...value, timestamp: later(value.timestamp) }
  if ('id' in value && value.id === '2.1.0' && 'time' in value) return { ...value, time: later(value.time) }
  return value
}

interface Call {
  readonly id: number
  readonly api: number
  readonly method: string
  readonly params: readonly unknown[]
}

function readCall(text: string): Call | undefined {
  let message: unknown
  try {
    message = JSON.parse(text)
  } catch {
    return undefined
  }
  if (typeof message !== 'object' || message === null || !('id' in message) || !('params' in message)) return undefined
  // The list holds API number, method and arguments, as in { id: 4, params: [1, 'login', ['', '']]
  // }. Any other form gives undefined.
  const { id, params: call } = message
  if (typeof id !== 'number' || !Array.isArray(call)) return undefined
  const [api, method, params]: readonly unknown[] = call
  if (typeof api !== 'number' || typeof method !== 'string' || !Array.isArray(params)) return undefined
  return { id, api, method, params }
}
