import { serviceTime } from '@domain/services/serviceTime'

/**
 * How far the game's clock runs behind the service's, in ms: when the countdown of a round starts again, the service has
 * already settled the last one.
 */
const LAG_MS = 2500

/**
 * Returns the offset of the page's clock, `performance.now()`, to the game's. `sent` and `received`: the page's time of the
 * request and its reply. `server`: the time in the reply. All in ms.
 */
export function clockOffset(sent: number, received: number, server: number): number {
  return server + (received - sent) / 2 - received - LAG_MS
}

export type Minutes = 1 | 5

/** Returns the seconds on the countdown of the running round: 60 to 1, or 300 to 1. `now`: the game's time in ms. */
export function roundLeft(now: number, minutes: Minutes): number {
  const length = minutes * 60
  return length - ((Math.floor(now / 1000) + 1) % length)
}

/** Returns the number of the running round. `now`: the game's time in ms. */
export function roundAt(now: number, minutes: Minutes): number {
  return Math.floor((Math.floor(now / 1000) + 1) / (minutes * 60))
}

/** Returns the ms, at least 1, until the countdowns show their next multiple of 5 or 3. */
export function untilNext(now: number, multiple: 5 | 3): number {
  const step = multiple * 1000
  return Math.max(1, Math.ceil(step - ((now + 1000) % step)))
}

/** Returns the digits of a countdown: 42 is "00 : 42". */
export function countdownText(seconds: number): string {
  const digits = (value: number) => String(value).padStart(2, '0')
  return `${digits(Math.floor(seconds / 60))} : ${digits(seconds % 60)}`
}

/**
 * Whether an order leaves its list: from one second before the start or end of its round, when the countdown starts again.
 * `time`: of the start or end, as the service writes it. One that cannot be read never hides an order.
 */
export function isDue(time: string, now: number): boolean {
  const due = serviceTime(time)
  return due !== undefined && Math.floor(due / 1000) - Math.floor(now / 1000) <= 1
}

/** The game's time. It ticks at each full second while it has listeners. */
export class GameClock {
  #offset: number
  readonly #listeners = new Set<() => void>()
  #timer: ReturnType<typeof setTimeout> | undefined
  #tick: number

  constructor(offset: number) {
    this.#offset = offset
    this.#tick = this.now()
  }

  /** Replaces the offset. Countdowns follow at the next tick. */
  correct(offset: number): void {
    this.#offset = offset
  }

  /** Returns the game's time. Independent of the phone's clock, which may be corrected during a visit. */
  readonly now = (): number => performance.now() + this.#offset

  /** Returns the time of the last tick. */
  readonly lastTick = (): number => this.#tick

  readonly listen = (listener: () => void): (() => void) => {
    this.#listeners.add(listener)
    if (this.#timer === undefined) this.#run()
    return () => {
      this.#listeners.delete(listener)
      if (this.#listeners.size > 0) return
      clearTimeout(this.#timer)
      this.#timer = undefined
    }
  }

  readonly #run = (): void => {
    this.#tick = this.now()
    this.#timer = setTimeout(this.#run, Math.ceil(1000 - (this.#tick % 1000)))
    for (const listener of [...this.#listeners]) listener()
  }
}
