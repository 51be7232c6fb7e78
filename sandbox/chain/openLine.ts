import type { Chain } from './Chain.ts'

/** A socket of the node as a test sees it. */
export function openLine(chain: Chain, address = '/ws/1') {
  return new Line(chain, address)
}

class Line {
  readonly #connection
  readonly #waiting = new Map<unknown, (message: Answer) => void>()
  readonly notices: unknown[] = []
  #calls = 0
  #apis: { readonly database?: unknown; readonly history?: unknown; readonly network?: unknown } = {}

  constructor(chain: Chain, address: string) {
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

  readonly database = (method: string, params: readonly unknown[]) => this.call(this.#apis.database, method, params)
  readonly history = (method: string, params: readonly unknown[]) => this.call(this.#apis.history, method, params)
  readonly network = (method: string, params: readonly unknown[]) => this.call(this.#apis.network, method, params)

  call(api: unknown, method: string, params: readonly unknown[]): Promise<unknown> {
    const id = ++this.#calls
    return new Promise((resolve, reject) => {
      this.#waiting.set(id, ({ result, error }) => (error ? reject(new Error(error.message)) : resolve(result)))
      this.#connection.receive(JSON.stringify({ method: 'call', params: [api, method, params], id }))
    })
  }

  #receive(message: Answer): void {
    if (message.method === 'notice') this.notices.push(message.params)
    else this.#waiting.get(message.id)?.(message)
  }
}

interface Answer {
  readonly id?: number
  readonly result?: unknown
  readonly error?: { readonly message: string }
  readonly method?: string
  readonly params?: unknown
}
