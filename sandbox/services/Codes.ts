import type { Surroundings } from '../peers.ts'
import { codeNeeded, expiredCode, wrongCode } from '../texts.ts'
import { Refusal } from './Refusal.ts'

const minute = 60_000

export interface Message {
  /** A mobile number or an e-mail address. */
  readonly receiver: string
  /** What the code is for. Undefined for a contact that is being bound. */
  readonly scene: string | undefined
  readonly code: string
  readonly sentAt: string
}

/** Verification codes. Instead of phones and mailboxes, all of them reach one inbox. */
export class Codes {
  readonly #world: Pick<Surroundings, 'clock' | 'random'>
  readonly #live = new Map<string, Message>()
  /** When a proof expires, by account and scene. */
  readonly #proofs = new Map<string, number>()
  readonly inbox: Message[] = []

  constructor(world: Pick<Surroundings, 'clock' | 'random'>) {
    this.#world = world
  }

  /** Replaces the receiver's previous code. */
  send(receiver: string, scene: string | undefined): void {
    const code = String(Math.floor(this.#world.random() * 1e6)).padStart(6, '0')
    const message = { receiver, scene, code, sentAt: new Date(this.#world.clock.now()).toISOString() }
    this.#live.set(receiver, message)
    this.inbox.push(message)
  }

  /** Accepts a code once, within five minutes. */
  take(receiver: string, scene: string | undefined, code: unknown): void {
    const sent = this.#live.get(receiver)
    if (!sent || sent.scene !== scene || sent.code !== code) throw new Refusal(wrongCode)
    this.#live.delete(receiver)
    if (this.#world.clock.now() > Date.parse(sent.sentAt) + 5 * minute) throw new Refusal(expiredCode)
  }

  /** Remembers for ten minutes that the account has entered a right code for `scene`. */
  prove(account: string, scene: string): void {
    this.#proofs.set(`${account} ${scene}`, this.#world.clock.now() + 10 * minute)
  }

  /** Accepts a proof once. */
  takeProof(account: string, scene: string): void {
    const proof = `${account} ${scene}`
    const expiry = this.#proofs.get(proof) ?? 0
    this.#proofs.delete(proof)
    if (this.#world.clock.now() > expiry) throw new Refusal(codeNeeded)
  }
}
