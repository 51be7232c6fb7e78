import type { Surroundings } from '../peers.ts'

const minute = 60_000

/** Sessions, and the checks that precede them. */
export class Sessions {
  readonly #world: Pick<Surroundings, 'clock' | 'random'>
  /** By account. */
  readonly #tokens = new Map<string, string>()
  /** When an account's check expires. */
  readonly #checks = new Map<string, number>()
  readonly #passes = new Map<string, string>()
  readonly #usedNonces = new Set<string>()

  constructor(world: Pick<Surroundings, 'clock' | 'random'>) {
    this.#world = world
  }

  /** Returns a new token. The account's previous one becomes invalid. */
  open(account: string): string {
    const token = `session-${this.#newText()}`
    this.#tokens.set(account, token)
    this.#checks.delete(account)
    return token
  }

  end(account: string): void {
    this.#tokens.delete(account)
  }

  ownerOf(token: string | undefined): string | undefined {
    for (const [account, live] of this.#tokens) if (live === token) return account
    return undefined
  }

  /** Gives the account ten minutes to log in with a code. */
  beginCheck(account: string): void {
    this.#checks.set(account, this.#world.clock.now() + 10 * minute)
  }

  isChecked(account: string): boolean {
    return this.#world.clock.now() < (this.#checks.get(account) ?? 0)
  }

  /** Returns a pass for one login, after a right code. */
  givePass(account: string): string {
    const pass = `pass-${this.#newText()}`
    this.#passes.set(account, pass)
    return pass
  }

  takePass(account: string, pass: unknown): boolean {
    const isRight = this.isChecked(account) && pass !== undefined && this.#passes.get(account) === pass
    if (isRight) this.#passes.delete(account)
    return isRight
  }

  /** Records a nonce. Returns false if this key has used it before. */
  takeNonce(key: string, nonce: string): boolean {
    const pair = `${key} ${nonce}`
    const isFresh = !this.#usedNonces.has(pair)
    this.#usedNonces.add(pair)
    return isFresh
  }

  #newText(): string {
    return Math.floor(this.#world.random() * 2 ** 48).toString(36)
  }
}
