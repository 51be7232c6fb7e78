import { priceQuotes, priceStream } from '@core/config'
import { requestJson, serviceUrl } from '@core/http'
import { checked, matching, numeric } from '@core/schema'
import type { ChartBar, ChartFeed } from '@ui/chart/feed'
import Big from 'big.js'
import { useSyncExternalStore } from 'react'
import * as v from 'valibot'

const RECONNECT_MS = 3000
/** A connection without messages for this long counts as lost. Phones often report a lost one much later. */
const TIMEOUT_MS = 10_000

export interface Quote {
  readonly price: string
  /** Change within 24 hours. */
  readonly change: string
  readonly percent: string
}

const time = v.number()

/** The exchange lists the values of a bar without their names. */
const listedBar = v.pipe(
  v.looseTuple([time, numeric, numeric, numeric, numeric]),
  v.transform(([t, o, h, l, c]) => toBar(t, o, h, l, c)),
)
const liveBar = v.object({
  data: v.object({
    k: v.pipe(
      v.object({ t: time, o: numeric, h: numeric, l: numeric, c: numeric }),
      v.transform(({ t, o, h, l, c }) => toBar(t, o, h, l, c)),
    ),
  }),
})
const decimals = v.pipe(
  numeric,
  v.transform(value => new Big(value).toFixed(2)),
)
const liveQuote = v.object({
  data: v.pipe(
    v.object({ c: decimals, p: decimals, P: decimals }),
    v.transform(({ c, p, P }): Quote => ({ price: c, change: p, percent: `${P}%` })),
  ),
})

function toBar(time: number, open: number, high: number, low: number, close: number): ChartBar {
  return { time, open, high, low, close, volume: 0 }
}

interface Listener {
  onBar?(bar: ChartBar): void
  onQuote?(): void
  /** Called after each further connection: bars may be missing. */
  onReconnect?(): void
}

/** One socket for bars and quote, open while it has listeners. */
class PriceSocket {
  /** The live price. Undefined while there is no connection. */
  quote: Quote | undefined
  readonly #listeners = new Set<Listener>()
  #socket: WebSocket | undefined
  /** Ends when the connection counts as lost, or starts the next attempt. */
  #timer: ReturnType<typeof setTimeout> | undefined

  listen(listener: Listener): () => void {
    this.#listeners.add(listener)
    if (this.#listeners.size === 1) this.#connect()
    return () => {
      this.#listeners.delete(listener)
      if (this.#listeners.size === 0) this.#close()
    }
  }

  /** Connects again in a moment, if there are listeners. A request for bars may fail after the last one has left. */
  readonly lose = (): void => {
    if (this.#listeners.size === 0) return
    this.#close()
    for (const { onQuote } of this.#listeners) onQuote?.()
    this.#timer = setTimeout(() => this.#connect(this.#reconnected), RECONNECT_MS)
  }

  readonly #reconnected = (): void => {
    for (const { onReconnect } of this.#listeners) onReconnect?.()
  }

  #connect(onOpen?: () => void): void {
    const socket = new WebSocket(serviceUrl(priceStream, '?streams=btcusdt@kline_1m/btcusdt@ticker'))
    this.#socket = socket
    socket.onopen = onOpen ?? null
    socket.onclose = this.lose
    socket.onmessage = ({ data }) => this.#receive(JSON.parse(String(data)))
    this.#awaitMessage()
  }

  #receive(message: unknown): void {
    this.#awaitMessage()
    for (const { data } of matching(liveBar, message)) for (const { onBar } of this.#listeners) onBar?.(data.k)
    for (const { data } of matching(liveQuote, message)) {
      this.quote = data
      for (const { onQuote } of this.#listeners) onQuote?.()
    }
  }

  #awaitMessage(): void {
    clearTimeout(this.#timer)
    this.#timer = setTimeout(this.lose, TIMEOUT_MS)
  }

  #close(): void {
    clearTimeout(this.#timer)
    this.quote = undefined
    if (!this.#socket) return
    this.#socket.onopen = this.#socket.onclose = this.#socket.onmessage = null
    this.#socket.close()
    this.#socket = undefined
  }
}

const socket = new PriceSocket()

async function loadBars(): Promise<readonly ChartBar[]> {
  const address = serviceUrl(priceQuotes, '/api/v3/klines', { symbol: 'BTCUSDT', interval: '1m', limit: 500 })
  return checked(v.array(listedBar), await requestJson(address), 'bars')
}

/** The price of a bitcoin in USDT, in bars of one minute. */
export const btcUsdt: ChartFeed = {
  bars: loadBars,
  follow(_, onBar) {
    let last = 0
    let isBehind = false
    const report = (bar: ChartBar) => {
      last = bar.time
      onBar(bar)
    }
    const catchUp = async () => {
      isBehind = true
      try {
        const bars = await loadBars()
        isBehind = false
        for (const bar of bars) if (bar.time >= last) report(bar)
      } catch {
        socket.lose()
      }
    }
    return socket.listen({ onBar: bar => !isBehind && report(bar), onReconnect: catchUp })
  },
}

const followQuote = (onQuote: () => void) => socket.listen({ onQuote })

/** Returns the live price. Undefined before the first one, and while there is no connection. */
export function useBtcUsdtQuote(): Quote | undefined {
  return useSyncExternalStore(followQuote, () => socket.quote)
}
