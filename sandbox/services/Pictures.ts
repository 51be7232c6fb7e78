import { wrongDigits } from '../texts.ts'
import { drawDigits } from './drawDigits.ts'
import { Refusal } from './Refusal.ts'

/** Captchas: pictures of digits that the user has to type to register. */
export class Pictures {
  readonly #random: () => number
  readonly #texts = new Set<string>()

  constructor(random: () => number) {
    this.#random = random
  }

  /** The digits of the newest picture that is still valid. */
  get newest(): string | undefined {
    return [...this.#texts].at(-1)
  }

  /** Returns a PNG as base64. */
  draw(): string {
    const text = String(Math.floor(1_000 + this.#random() * 9_000))
    this.#texts.delete(text)
    this.#texts.add(text)
    return drawDigits(text, this.#random).toString('base64')
  }

  /** Accepts the digits of each picture once. */
  take(text: unknown): void {
    if (typeof text !== 'string' || !this.#texts.delete(text)) throw new Refusal(wrongDigits)
  }
}
