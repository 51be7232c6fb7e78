/** Repeats a read, one at a time, so that no answer overwrites a newer one. */
export class ReadLoop {
  readonly #read: () => Promise<number | undefined>
  #isReading = false
  #isOver = false
  /** The wait that was asked for while a read was running, in ms. */
  #asked: number | undefined
  #next: ReturnType<typeof setTimeout> | undefined

  /** `read` resolves to the ms until the next read. Undefined: there is none until `readIn` is called. It never rejects. */
  constructor(read: () => Promise<number | undefined>) {
    this.#read = read
  }

  get isReading(): boolean {
    return this.#isReading
  }

  /** Reads after this wait, or after the running read has ended. With a wait, a read that is already planned stays. */
  readIn(ms: number): void {
    if (this.#isOver) return
    if (this.#isReading) this.#asked = Math.min(ms, this.#asked ?? ms)
    else if (ms > 0) this.#next ??= setTimeout(() => void this.#run(), ms)
    else void this.#run()
  }

  end(): void {
    this.#isOver = true
    clearTimeout(this.#next)
  }

  async #run(): Promise<void> {
    clearTimeout(this.#next)
    this.#next = undefined
    this.#asked = undefined
    this.#isReading = true
    const wait = await this.#read()
    this.#isReading = false
    const next = this.#asked === 0 ? 0 : (wait ?? this.#asked)
    if (next !== undefined) this.readIn(next)
  }
}
