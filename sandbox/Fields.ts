/** The fields of a request. Reading one that is missing or of another type throws. */
export class Fields {
  readonly #values: ReadonlyMap<string, unknown>

  constructor(values: object) {
    this.#values = new Map(Object.entries(values))
  }

  static fromJson(text: string): Fields {
    let values: unknown
    try {
      values = JSON.parse(text)
    } catch {
      throw new Error('not JSON')
    }
    if (typeof values !== 'object' || values === null) throw new Error('not a JSON record')
    return new Fields(values)
  }

  /** Undefined if the field is missing or null. */
  value(name: string): unknown {
    return this.#values.get(name) ?? undefined
  }

  has(name: string): boolean {
    return this.value(name) !== undefined
  }

  /** Fails unless these texts come first, in this order. */
  expectTexts(names: readonly string[]): void {
    if ([...this.#values.keys()].slice(0, names.length).join() !== names.join())
      throw new Error(`the fields must be ${names.join(', ')}, in this order`)
    for (const name of names) this.text(name)
  }

  text(name: string): string {
    const value = this.value(name)
    if (typeof value !== 'string' || value === '') throw new Error(`${name} must be a text`)
    return value
  }

  number(name: string): number {
    const value = this.value(name)
    if (typeof value !== 'number') throw new Error(`${name} must be a number`)
    return value
  }

  record(name: string): Fields {
    const value = this.value(name)
    if (typeof value !== 'object' || value === null) throw new Error(`${name} must be a record`)
    return new Fields(value)
  }
}
