import { type Market, marketOf } from './markets.ts'
import type { Match } from './match.ts'
import { pastTrades } from './pastTrades.ts'

export interface Trade extends Match {
  /** Milliseconds since 1970. */
  readonly time: number
}

/** All trades of a chain. Those from before its start are generated when a market is first read. */
export class Trades {
  readonly #seed: string
  readonly #start: number
  readonly #past = new Map<string, readonly Trade[]>()
  readonly #since = new Map<string, Trade[]>()

  constructor(seed: string, start: number) {
    this.#seed = seed
    this.#start = start
  }

  add(match: Match, time: number): void {
    const market = String(marketOf(match.taker.pays.asset_id, match.taker.receives.asset_id))
    const trades = this.#since.get(market) ?? []
    trades.push({ ...match, time })
    this.#since.set(market, trades)
  }

  /** Oldest first. */
  of(market: Market): readonly Trade[] {
    const name = String(market)
    const past = this.#past.get(name) ?? pastTrades(market, this.#seed, this.#start)
    this.#past.set(name, past)
    return [...past, ...(this.#since.get(name) ?? [])]
  }
}
