import { wrongDigits } from '../texts.ts'
import { drawDigits } from './drawDigits.ts'
import { Refusal } from './Refusal.ts'

/** Digits that only people read: whoever registers types them. */
export class Pictures {
  readonly #random: () => number
  readonly #texts = new Set<string>()

  constructor(random: () => number) {
    this.#random = random
  }

  /** The digits of the newest picture that is still good. */
  get newest(): string | undefined {
    return [...this.#texts].at(-1)
  }

  /** A PNG as base64. */
  draw(): string {
    const text = String(Math.floor(1_000 + this.#random() * 9_000))
    this.#texts.delete(text)
    this.#texts.add(text)
    return drawDigits(text, this.#random).toString('base64')
  }

  /** Each picture is good for one try. */
  take(text: unknown): void {
    if (typeof text !== 'string' || !this.#texts.delete(text)) throw new Refusal(wrongDigits)
  }
}
