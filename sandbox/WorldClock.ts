import type { Clock } from './peers.ts'

interface Timer {
  due: number
  readonly period: number | undefined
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
    return this.#add({ due: this.now() + ms, period: undefined, task })
  }

  every(ms: number, task: () => void): () => void {
    return this.#add({ due: this.now() + ms, period: ms, task })
  }

  /** Puts the clock forward. What falls due on the way happens in its order, each at its own time. */
  advance(ms: number): void {
    const end = this.now() + ms
    for (let next = this.#next(); next && next.due <= end; next = this.#next()) {
      this.#ahead += Math.max(0, next.due - this.now())
      this.#run(next)
    }
    this.#ahead += Math.max(0, end - this.now())
    this.#wind()
  }

  stop(): void {
    this.#stopped = true
    this.#timers.clear()
    clearTimeout(this.#alarm)
  }

  #add(timer: Timer): () => void {
    if (!this.#stopped) this.#timers.add(timer)
    this.#wind()
    return () => this.#timers.delete(timer)
  }

  #next(): Timer | undefined {
    let next: Timer | undefined
    for (const timer of this.#timers) if (!next || timer.due < next.due) next = timer
    return next
  }

  #run(timer: Timer): void {
    if (timer.period === undefined) this.#timers.delete(timer)
    else timer.due += timer.period
    timer.task()
  }

  #wind(): void {
    clearTimeout(this.#alarm)
    const next = this.#next()
    if (next) this.#alarm = setTimeout(() => this.advance(0), next.due - this.now())
  }
}
