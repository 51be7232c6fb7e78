import type { Clock } from './peers.ts'
import { requireMs } from './requireMs.ts'

/** A fault at an endpoint. */
export type Disturbance =
  | { readonly do: 'delay'; readonly ms: number }
  /** A refusal in the peer's own format. */
  | { readonly do: 'refuse'; readonly text?: string }
  /** No answer until the rule is lifted. */
  | { readonly do: 'hang' }
  | { readonly do: 'cut' }
  | { readonly do: 'answer'; readonly status?: number; readonly body: unknown }

export type DisturbanceRule = Disturbance & {
  /** The endpoint's path or the end of it. "*" stands for anything. */
  readonly path: string
  /** How many requests are disturbed. Default: all. */
  readonly times?: number
}

interface Entry {
  readonly rule: DisturbanceRule
  readonly fits: RegExp
  left: number
  readonly lifted: Promise<void>
  readonly lift: () => void
}

/** Faults that tests and developers have set for endpoints. */
export class Disturbances {
  readonly #clock: Clock
  /** Newest first. */
  #entries: Entry[] = []

  constructor(clock: Clock) {
    this.#clock = clock
  }

  get rules(): readonly DisturbanceRule[] {
    return this.#entries.map(entry => entry.rule)
  }

  /** Adds a rule, which replaces an older one with the same `path`. Of several that match a request the newest applies. */
  add(rule: DisturbanceRule): void {
    check(rule)
    let lift = () => {}
    const lifted = new Promise<void>(resolve => {
      lift = resolve
    })
    const fits = new RegExp(`${rule.path.split('*').map(escapeForPattern).join('.*')}$`)
    const older = this.#entries.filter(entry => entry.rule.path === rule.path)
    const entry = { rule, fits, left: rule.times ?? Number.POSITIVE_INFINITY, lifted, lift }
    this.#entries = [entry, ...this.#entries.filter(entry => !older.includes(entry))]
    for (const entry of older) entry.lift()
  }

  /** Removes the rule with this `path`, or all rules. Requests that it holds continue. */
  lift(path?: string): void {
    const gone = this.#entries.filter(entry => path === undefined || entry.rule.path === path)
    this.#entries = this.#entries.filter(entry => !gone.includes(entry))
    for (const entry of gone) entry.lift()
  }

  /** Waits until delays and hangs for this path are over. Returns what replaces the peer's answer, if anything. */
  async meet(path: string): Promise<Exclude<Disturbance, { do: 'delay' | 'hang' }> | undefined> {
    for (;;) {
      const entry = this.#entries.find(({ fits, left }) => left > 0 && fits.test(path))
      if (!entry) return undefined
      entry.left -= 1
      const { rule, lifted } = entry
      if (rule.do === 'delay') {
        await Promise.race([lifted, new Promise<void>(resolve => this.#clock.after(rule.ms, resolve))])
        return undefined
      }
      if (rule.do !== 'hang') return rule
      await lifted
    }
  }
}

/** Throws if the rule is incomplete: rules from an address bar are not type-checked. */
function check(rule: DisturbanceRule): void {
  if (typeof rule.path !== 'string' || rule.path === '') throw new Error('Say which "path" to disturb.')
  if (!['delay', 'refuse', 'hang', 'cut', 'answer'].includes(rule.do))
    throw new Error('"do" is one of delay, refuse, hang, cut, answer.')
  if (rule.do === 'answer' && !/^[2-5]\d\d$/.test(String(rule.status ?? 200)))
    throw new Error('"status" is 200 to 599.')
  if (rule.do === 'delay') requireMs(rule.ms)
}

function escapeForPattern(text: string): string {
  return text.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&')
}
