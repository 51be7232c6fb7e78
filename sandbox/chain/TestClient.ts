/*
 * Lets tests call a chain's API with JSON messages. Each request gets a number as its id; the
 * answer comes back through the send callback and settles the promise kept under that id, while
 * notices gather in a list. login has to finish before database, history or network are used,
 * because it fetches the API ids they pass on.
 */
import type { Chain } from './Chain.ts'

interface Message {
  readonly id?: number
  readonly result?: unknown
  readonly error?: { readonly message: string }
  readonly method?: string
  readonly params?: unknown
}

/** A connection to the node, for tests. */
export class TestClient {
  readonly #connection
  readonly #pending = new Map<unknown, (message: Message) => void>()
  readonly notices: unknown[] = []
  #lastId = 0
  #apis: { readonly database?: unknown; readonly history?: unknown; readonly network?: unknown } = {}

  constructor(chain: Chain, address = '/ws/1') {
    this.#connection = chain.connect({ send: text => this.#receive(JSON.parse(text)), close: () => {} }, address)
  }

  async login(): Promise<this> {
    await this.call(1, 'login', ['', ''])
    this.#apis = {
      database: await this.call(1, 'database', []),
      history: await this.call(1, 'history', []),
      network: await this.call(1, 'network_broadcast', []),
    }
    return this
  }

  /**
   * The API id is read at call time. Before login it is undefined, which JSON writes as null
   * inside params.
   */
  readonly database = (method: string, params: readonly unknown[]) => this.call(this.#apis.database, method, params)
  readonly history = (method: string, params: readonly unknown[]) => this.call(this.#apis.history, method, params)
  readonly network = (method: string, params: readonly unknown[]) => this.call(this.#apis.network, method, params)

  call(api: unknown, method: string, params: readonly unknown[]): Promise<unknown> {
    const id = ++this.#lastId
    return new Promise((resolve, reject) => {
      // Registered before the request goes out, so that an answer arriving while receive is still
      // running finds its handler.
      this.#pending.set(id, ({ result, error }) => (error ? reject(new Error(error.message)) : resolve(result)))
      this.#connection.receive(JSON.stringify({ method: 'call', params: [api, method, params], id }))
    })
  }

  #receive(message: Message): void {
    if (message.method === 'notice') this.notices.push(message.params)
    else this.#pending.get(message.id)?.(message)
  }
}
