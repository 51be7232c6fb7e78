import type { Surroundings } from '../peers.ts'
import { randomFrom } from '../randomFrom.ts'

const minute = 60_000
/** The number of sine waves that make up the price. Their lengths go from 9 seconds to a month. */
const waves = 16

export interface Bar {
  /** Milliseconds since 1970. */
  readonly start: number
  readonly open: number
  readonly high: number
  readonly low: number
  readonly close: number
}

/** The price of a bitcoin in USDT at any time, in whole cents. */
export class BitcoinPrice {
  readonly #clock: Surroundings['clock']
  readonly #phases: readonly number[]
  /** Calls of `set`, newest first. */
  readonly #set: { readonly from: number; readonly price: number | undefined }[] = []

  constructor({ clock, seed }: Pick<Surroundings, 'clock' | 'seed'>) {
    this.#clock = clock
    const random = randomFrom(`${seed} bitcoin`)
    this.#phases = Array.from({ length: waves }, () => 2 * Math.PI * random())
  }

  /** Fixes the price from now on. Without one, it moves again. */
  set(price?: number): void {
    this.#set.unshift({ from: this.#clock.now(), price })
  }

  at(time: number): number {
    const price = this.#set.find(({ from }) => from <= time)?.price ?? 94_320 * Math.exp(this.#drift(time))
    return Math.round(100 * price) / 100
  }

  /** Returns the price now and its change within 24 hours. */
  quote() {
    const now = this.#clock.now()
    const price = this.at(now)
    return { price, change: Number((price - this.at(now - 24 * 60 * minute)).toFixed(2)) }
  }

  /** Returns the bars of the last `count` minutes, the running one included. */
  bars(count: number): Bar[] {
    const now = this.#clock.now()
    const running = Math.floor(now / minute)
    return Array.from({ length: count }, (_, at) => this.#bar((running - count + 1 + at) * minute, now))
  }

  #bar(start: number, now: number): Bar {
    const end = Math.min(start + minute, now)
    const times = [start, end, ...this.#set.map(({ from }) => from)].filter(time => time >= start && time <= end)
    for (let time = start + 5_000; time < end; time += 5_000) times.push(time)
    const prices = times.map(time => this.at(time))
    return { start, open: this.at(start), high: Math.max(...prices), low: Math.min(...prices), close: this.at(end) }
  }

  /** Returns the sum of the waves. Longer ones are higher, as in a random walk. */
  #drift(time: number): number {
    return this.#phases.reduce((sum, phase, at) => {
      const length = 9_000 * 2.3 ** at
      return sum + 2e-6 * Math.sqrt(length) * Math.sin((2 * Math.PI * time) / length + phase)
    }, 0)
  }
}
