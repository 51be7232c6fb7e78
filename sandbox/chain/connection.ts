import type { Connection, Socket } from '../peers.ts'
import { Arguments } from './Arguments.ts'
import type { Chain } from './Chain.ts'
import type { Market } from './market/markets.ts'
import { apis, type Caller } from './methods.ts'
import type { Changes } from './Objects.ts'

/** One socket of the node: calls in, answers and notices out. */
export class NodeConnection implements Connection, Caller {
  readonly #chain: Chain
  readonly #socket: Socket
  readonly #address: string
  /** The names behind the numbers that this socket was given. */
  readonly #apis = new Map<number, string>()
  readonly #firstApi: number
  readonly #followed = new Set<string>()
  /** The numbers of their notices. */
  readonly #markets = new Map<string, number>()
  #loggedIn = false
  #notices: { readonly number: number; readonly all: boolean } | undefined
  #open = true

  constructor(chain: Chain, socket: Socket, address: string, firstApi: number) {
    this.#chain = chain
    this.#socket = socket
    this.#address = address
    this.#firstApi = firstApi
  }

  receive(text: string): void {
    const call = readCall(text)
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
    this.#notices = { number, all }
  }

  follow(ids: readonly string[]): void {
    for (const id of ids) this.#followed.add(id)
  }

  followMarket(number: number, market: Market): void {
    this.#markets.set(String(market), number)
  }

  leaveMarket(market: Market): void {
    this.#markets.delete(String(market))
  }

  reportMarkets(news: ReadonlyMap<string, readonly unknown[]>): void {
    for (const [market, number] of this.#markets) {
      const items = news.get(market)
      if (items) this.notify(number, [items])
    }
  }

  /** Tells what concerns this socket. */
  report({ made, changed, removed }: Changes): void {
    if (!this.#notices) return
    const { number, all } = this.#notices
    // Who follows an account also follows what it comes to own.
    for (const { id, owner, seller, borrower } of made) {
      if (this.#followed.has(String(owner ?? seller ?? borrower))) this.#followed.add(id)
    }
    const isFollowed = ({ id }: { readonly id: string }) => this.#followed.has(id)
    const news = [
      ...(all ? made : made.filter(isFollowed)),
      ...changed.filter(isFollowed),
      ...removed.map(({ id }) => id).filter(id => this.#followed.delete(id)),
    ]
    if (news.length > 0) this.notify(number, [news])
  }

  notify(number: number, data: unknown): void {
    this.#send({ method: 'notice', params: [number, data] })
  }

  async #answer({ id, api, method, params }: Call): Promise<void> {
    const calls = this.#chain.calls
    const call = { address: this.#address, method, params }
    calls.record(call)
    const instead = await calls.before(call)
    let reply: object
    if (instead?.do === 'answer') reply = { id, result: instead.body }
    else {
      try {
        if (instead) throw new Error(instead.text ?? 'refused on request')
        reply = { id, result: this.#run(api, method, params) ?? null }
      } catch (error) {
        reply = { id, error: { code: 1, message: error instanceof Error ? error.message : String(error) } }
      }
    }
    if (await calls.after(call)) this.#socket.close()
    else this.#send(reply)
  }

  #run(api: number, method: string, params: readonly unknown[]): unknown {
    if (api === 1) return this.#login(method)
    const name = this.#apis.get(api)
    if (name === undefined) throw new Error(`${method}: this socket has no API ${api}`)
    const run = apis[name]?.[method]
    if (!run) throw new Error(`${method}: the API "${name}" has no such method`)
    return run(this.#chain, new Arguments(method, params), this)
  }

  #login(method: string): unknown {
    if (method === 'login') {
      this.#loggedIn = true
      return true
    }
    if (!this.#loggedIn) throw new Error(`${method}: log in first`)
    const place = Object.keys(apis).indexOf(method)
    if (place < 0) throw new Error(`${method}: this node offers no such API`)
    this.#apis.set(this.#firstApi + place, method)
    return this.#firstApi + place
  }

  #send(message: object): void {
    if (this.#open) this.#socket.send(JSON.stringify(message))
  }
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
  const { id, params: call } = message
  if (typeof id !== 'number' || !Array.isArray(call)) return undefined
  const [api, method, params]: readonly unknown[] = call
  if (typeof api !== 'number' || typeof method !== 'string' || !Array.isArray(params)) return undefined
  return { id, api, method, params }
}
