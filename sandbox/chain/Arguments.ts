/** The arguments of a call. Reading a missing one, or one of another type, ends the call with an error. */
export class Arguments {
  readonly #method: string
  readonly #values: readonly unknown[]

  constructor(method: string, values: readonly unknown[]) {
    this.#method = method
    this.#values = values
  }

  text(index: number): string {
    const value = this.#values[index]
    return typeof value === 'string' ? value : this.#refuse(index, 'a text')
  }

  number(index: number): number {
    const value = this.#values[index]
    return typeof value === 'number' && Number.isSafeInteger(value) ? value : this.#refuse(index, 'a whole number')
  }

  flag(index: number): boolean {
    const value = this.#values[index]
    return typeof value === 'boolean' ? value : this.#refuse(index, 'true or false')
  }

  texts(index: number): string[] {
    const list = this.list(index).filter(value => typeof value === 'string')
    return list.length === this.list(index).length ? list : this.#refuse(index, 'a list of texts')
  }

  list(index: number): readonly unknown[] {
    const value: unknown = this.#values[index]
    return Array.isArray(value) ? value : this.#refuse(index, 'a list')
  }

  any(index: number): unknown {
    return this.#values[index]
  }

  #refuse(index: number, expected: string): never {
    throw new Error(`${this.#method}: argument ${index + 1} must be ${expected}`)
  }
}
