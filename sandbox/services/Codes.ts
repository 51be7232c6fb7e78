import type { Surroundings } from '../peers.ts'
import { Refusal } from './Refusal.ts'

const lifetime = 5 * 60_000

export interface Message {
  /** A mobile number or an e-mail address. */
  readonly receiver: string
  /** What the code is for. A contact that is only now being bound has none. */
  readonly scene: string | undefined
  readonly code: string
  readonly sentAt: string
}

/** The codes that the services send to phones and mailboxes, which nobody here has: the inbox stands for them all. */
export class Codes {
  readonly #world: Pick<Surroundings, 'clock' | 'random'>
  readonly #live = new Map<string, Message>()
  readonly inbox: Message[] = []

  constructor(world: Pick<Surroundings, 'clock' | 'random'>) {
    this.#world = world
  }

  /** The receiver's older code ends. */
  send(receiver: string, scene: string | undefined): void {
    const code = String(Math.floor(this.#world.random() * 1e6)).padStart(6, '0')
    const message = { receiver, scene, code, sentAt: new Date(this.#world.clock.now()).toISOString() }
    this.#live.set(receiver, message)
    this.inbox.push(message)
  }

  /** A code is good once. */
  take(receiver: string, scene: string | undefined, code: unknown): void {
    const sent = this.#live.get(receiver)
    if (!sent || sent.scene !== scene || sent.code !== code) throw new Refusal('The code is wrong.')
    this.#live.delete(receiver)
    if (this.#world.clock.now() > Date.parse(sent.sentAt) + lifetime) throw new Refusal('The code has expired.')
  }
}
