import type { Clock } from './peers.ts'
import { requireMs } from './requireMs.ts'

interface Timer {
  due: number
  readonly period: number | undefined
  readonly maySkip: boolean
  readonly task: () => void
}

/** Runs with the real time, can be put forward, and stops with its world. */
export class WorldClock implements Clock {
  #ahead = 0
  #timers = new Set<Timer>()
  #alarm: NodeJS.Timeout | undefined
  #stopped = false

  now(): number {
    return Date.now() + this.#ahead
  }

  after(ms: number, task: () => void): () => void {
    return this.#add({ due: this.now() + ms, period: undefined, maySkip: false, task })
  }

  every(ms: number, task: () => void, { maySkip = false } = {}): () => void {
    return this.#add({ due: this.now() + ms, period: ms, maySkip, task })
  }

  /** Puts the clock forward. Timers that fall due run in order, each at its own time; those that may skip run last, once. */
  advance(ms: number): void {
    requireMs(ms)
    const end = this.now() + ms
    for (let timer = this.#first(end, false); timer; timer = this.#first(end, false)) {
      this.#ahead += Math.max(0, timer.due - this.now())
      this.#run(timer)
    }
    this.#ahead += Math.max(0, end - this.now())
    for (let timer = this.#first(end, true); timer; timer = this.#first(end, true)) this.#run(timer)
    this.#setAlarm()
  }

  stop(): void {
    this.#stopped = true
    this.#timers.clear()
    clearTimeout(this.#alarm)
  }

  #add(timer: Timer): () => void {
    if (!this.#stopped) this.#timers.add(timer)
    this.#setAlarm()
    return () => this.#timers.delete(timer)
  }

  /** Returns the timer that falls due first, if it does until `end`. */
  #first(end: number, maySkip: boolean): Timer | undefined {
    let first: Timer | undefined
    for (const timer of this.#timers) {
      if (timer.maySkip === maySkip && timer.due <= end && (!first || timer.due < first.due)) first = timer
    }
    return first
  }

  #run(timer: Timer): void {
    if (timer.period === undefined) this.#timers.delete(timer)
    else timer.due += timer.period * (timer.maySkip ? Math.floor((this.now() - timer.due) / timer.period) + 1 : 1)
    timer.task()
  }

  #setAlarm(): void {
    clearTimeout(this.#alarm)
    const due = Math.min(...[...this.#timers].map(timer => timer.due))
    // `setTimeout` waits 2^31 - 1 ms at most. An early alarm runs nothing and sets the next one.
    if (due < Number.POSITIVE_INFINITY)
      this.#alarm = setTimeout(() => this.advance(0), Math.min(due - this.now(), 2 ** 31 - 1))
  }
}
