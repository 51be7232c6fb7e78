import { BaseStore } from '@core/BaseStore'
import { refreshReads } from '@core/freshReads'
import { storedList } from '@core/storedList'
import { AccountStore } from '@domain/user/AccountStore'
import * as v from 'valibot'

const moneyWrite = v.object({
  /** The account that has sent it. */
  account: v.optional(v.string()),
  /** Path of the endpoint. */
  path: v.string(),
  /** Id of what it changes. "" for what an account can do again and again, such as a withdrawal. */
  subject: v.string(),
  /** What it does, for the user: "60 ZDV → zd1f…". */
  words: v.string(),
  /** By the phone's clock, in ms since 1970. */
  sentAt: v.number(),
  /** Earlier versions also kept successes, which are no longer read. */
  isDone: v.optional(v.literal(false)),
})

/** A service write that moves money. */
export type MoneyWrite = v.InferOutput<typeof moneyWrite>
type NewWrite = Omit<MoneyWrite, 'sentAt'>

/** Names a write that runs only once at a time. */
export function keyOf({ account, path, subject }: Pick<MoneyWrite, 'account' | 'path' | 'subject'>): string {
  return `${account} ${path} ${subject}`
}

/** Whether one write repeats the other. Without a subject, another amount or address makes another write. */
const isRepeated = (one: NewWrite, other: NewWrite) =>
  keyOf(one) === keyOf(other) && (one.subject !== '' || one.words === other.words)

const isSame = (one: MoneyWrite, other: MoneyWrite) => isRepeated(one, other) && one.sentAt === other.sentAt

const stored = storedList('unansweredWrites', moneyWrite, isSame)

/*
 * Every open page follows the money writes of all pages and of earlier starts:
 *
 * | phase   | what it means                                             | what ends it                             |
 * | ------- | --------------------------------------------------------- | ---------------------------------------- |
 * | awaited | no answer yet: no page sends the same                     | an answer; a lost one, or 6 s → late     |
 * | refused | this page looks whether it has taken effect all the same, | it has not; it may have, or 12 s → late  |
 * |         | and sends no other one with the same key                  |                                          |
 * | late    | every page tells the user, who can send it again          | an answer, or the user closes the notice |
 *
 * Only the page whose own request is still running stays busy by `WritesStore`, at most until the timeout of `core/http.ts`.
 */
type Phase = 'awaited' | 'refused' | 'late'

const LONGEST_MS = { awaited: 6000, refused: 12_000 }

interface Followed {
  readonly write: MoneyWrite
  readonly phase: Phase
}

/** Follows each money write until its effect is known. */
class Store extends BaseStore<{ readonly followed: readonly Followed[] }> {
  constructor() {
    super({ followed: [] })
    stored.follow(() => {
      this.#read()
      // Another page has paid, or has learned the effect of a write.
      void refreshReads()
    })
    this.#read()
    AccountStore.onChanged(() => {
      // A log-out has removed the records, which the next start needs.
      for (const { write } of this.getState().followed) if (isOfUser(write)) stored.add(write)
    })
  }

  /** Whether a write with this key may still be answered in time. */
  isAwaited(key: string): boolean {
    return this.getState().followed.some(({ write, phase }) => phase === 'awaited' && keyOf(write) === key)
  }

  /**
   * Stores a write that is about to be sent. It takes the place of an earlier one that it repeats. Returns undefined if that one may still
   * be answered in time.
   */
  add(write: NewWrite): MoneyWrite | undefined {
    this.#read()
    const repeated = this.getState().followed.filter(other => isRepeated(other.write, write))
    if (repeated.some(({ phase }) => phase === 'awaited')) return undefined
    for (const other of repeated) this.remove(other.write)
    const sent = { ...write, sentAt: Date.now() }
    stored.add(sent)
    this.#read()
    return sent
  }

  /** Called when the effect of the write is known, or when the user has closed the notice. */
  remove(write: MoneyWrite): void {
    stored.remove(write)
    this.setState({ followed: this.getState().followed.filter(other => !isSame(other.write, write)) })
  }

  /** Called when the answer is late, lost, says nothing or refuses the write. Does nothing if the user has closed its notice. */
  setPhase(write: MoneyWrite, phase: 'refused' | 'late'): void {
    const { followed } = this.getState()
    this.setState({ followed: followed.map(other => (isSame(other.write, write) ? { write, phase } : other)) })
    if (phase === 'refused') this.#limit(write, phase)
  }

  /**
   * Waits until it is known whether a refused write with this key has taken effect. Resolves to false if it may have, so that the user
   * reads the notice about it first, and if the account has changed.
   */
  refusalSettled(key: string): Promise<boolean> {
    const refused = this.getState().followed.find(({ write, phase }) => phase === 'refused' && keyOf(write) === key)
    if (!refused) return Promise.resolve(true)
    return new Promise(resolve => {
      const stop = this.listen(() => {
        const phase = this.phaseOf(refused.write)
        if (phase === 'refused') return
        stop()
        resolve(!phase && isOfUser(refused.write))
      })
    })
  }

  /** Undefined if the effect of the write is known, or the user has closed its notice. */
  phaseOf(write: MoneyWrite): Phase | undefined {
    return this.getState().followed.find(other => isSame(other.write, write))?.phase
  }

  #follow(write: MoneyWrite): Followed {
    const age = Date.now() - write.sentAt
    // Less than 0 if the phone's clock was put back.
    const left = age < 0 ? 0 : LONGEST_MS.awaited - age
    if (left <= 0) return { write, phase: 'late' }
    this.#limit(write, 'awaited', left)
    return { write, phase: 'awaited' }
  }

  /** Ends a phase that takes too long. */
  #limit(write: MoneyWrite, phase: keyof typeof LONGEST_MS, ms = LONGEST_MS[phase]): void {
    setTimeout(() => {
      if (this.phaseOf(write) === phase) this.setPhase(write, 'late')
    }, ms)
  }

  /** Reads what other pages have changed. Writes of other accounts stay: a log-out has removed their records. */
  #read(): void {
    const writes = stored.read()
    const { followed } = this.getState()
    const kept = followed.filter(({ write }) => !isOfUser(write) || writes.some(other => isSame(other, write)))
    const added = writes.filter(write => !followed.some(other => isSame(other.write, write)))
    if (added.length === 0 && kept.length === followed.length) return
    this.setState({ followed: [...kept, ...added.map(write => this.#follow(write))] })
  }
}

export const UnansweredStore = new Store()

function isOfUser({ account }: MoneyWrite): boolean {
  return account === AccountStore.getState().currentAccount
}
