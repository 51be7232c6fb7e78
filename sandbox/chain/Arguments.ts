/** What came with a call. Whatever is missing or of another kind ends the call. */
export class Arguments {
  readonly #method: string
  readonly #values: readonly unknown[]

  constructor(method: string, values: readonly unknown[]) {
    this.#method = method
    this.#values = values
  }

  text(at: number): string {
    const value = this.#values[at]
    return typeof value === 'string' ? value : this.#refuse(at, 'a text')
  }

  number(at: number): number {
    const value = this.#values[at]
    return typeof value === 'number' && Number.isSafeInteger(value) ? value : this.#refuse(at, 'a whole number')
  }

  flag(at: number): boolean {
    const value = this.#values[at]
    return typeof value === 'boolean' ? value : this.#refuse(at, 'true or false')
  }

  texts(at: number): string[] {
    const list = this.list(at).filter(value => typeof value === 'string')
    return list.length === this.list(at).length ? list : this.#refuse(at, 'a list of texts')
  }

  list(at: number): readonly unknown[] {
    const value: unknown = this.#values[at]
    return Array.isArray(value) ? value : this.#refuse(at, 'a list')
  }

  any(at: number): unknown {
    return this.#values[at]
  }

  #refuse(at: number, wanted: string): never {
    throw new Error(`${this.#method}: argument ${at + 1} must be ${wanted}`)
  }
}
