import type { Connection, Reply, ServicePeer, ServiceRequest, Socket, SocketPeer, Surroundings } from '../peers.ts'
import { type Bar, BitcoinPrice } from './BitcoinPrice.ts'

/** The public market data of an exchange: the bitcoin's bars of one minute, and its live quote. */
export class Quotes implements ServicePeer, SocketPeer {
  readonly price: BitcoinPrice
  readonly #clock: Surroundings['clock']

  constructor(world: Pick<Surroundings, 'clock' | 'seed'>) {
    this.#clock = world.clock
    this.price = new BitcoinPrice(world)
  }

  answer({ method, path, query }: ServiceRequest): Reply | undefined {
    if (`${method} ${path}` !== 'GET /api/v3/klines') return undefined
    const { symbol, interval, limit = '500' } = query
    if (symbol !== 'BTCUSDT') return this.refuse('symbol must be BTCUSDT')
    if (interval !== '1m') return this.refuse('interval must be 1m')
    if (!/^[1-9]\d*$/.test(limit)) return this.refuse('limit must be a whole number above 0')
    return {
      status: 200,
      body: this.price.bars(Math.min(Number(limit), 1_000)).map(bar => Object.values(barText(bar))),
    }
  }

  refuse(text: string): Reply {
    return { status: 400, body: { code: -1100, msg: text } }
  }

  /** Sends each of the `streams` in the query once a second. */
  connect(socket: Socket, _address: string, query: ServiceRequest['query']): Connection {
    const wanted = (query['streams'] ?? '').split('/')
    const streams = Object.entries(this.#streams).filter(([stream]) => wanted.includes(stream))
    const send = () => {
      for (const [stream, data] of streams) socket.send(JSON.stringify({ stream, data: data() }))
    }
    return { receive: () => {}, closed: this.#clock.every(1_000, send, { maySkip: true }) }
  }

  readonly #streams: Readonly<Record<string, () => object>> = {
    'btcusdt@kline_1m': () => ({ e: 'kline', s: 'BTCUSDT', k: this.price.bars(1).map(barText)[0] }),
    'btcusdt@ticker': () => {
      const { price, change } = this.price.quote()
      return {
        e: '24hrTicker',
        s: 'BTCUSDT',
        c: price.toFixed(2),
        p: change.toFixed(2),
        P: ((100 * change) / (price - change)).toFixed(3),
      }
    },
  }
}

/** Returns a bar in the exchange's format. The fields have the order of a bar that is sent as a list. */
function barText({ start, open, high, low, close }: Bar) {
  const price = (value: number) => value.toFixed(2)
  return { t: start, o: price(open), h: price(high), l: price(low), c: price(close), v: '0.00', T: start + 59_999 }
}
