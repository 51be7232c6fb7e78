import { BaseStore } from '@core/BaseStore'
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
  /** Whether it has succeeded. Then other open pages ask the user before they send the same. */
  isDone: v.optional(v.boolean()),
})

/** A service write that moves money. */
export type MoneyWrite = v.InferOutput<typeof moneyWrite>

/** Names a write that runs only once at a time. */
export function keyOf({ account, path, subject }: Pick<MoneyWrite, 'account' | 'path' | 'subject'>): string {
  return `${account} ${path} ${subject}`
}

/** Without a subject, another amount or address makes another write. */
const isRepeated = (one: MoneyWrite, other: MoneyWrite) =>
  keyOf(one) === keyOf(other) && (one.subject !== '' || one.words === other.words)

const isSame = (one: MoneyWrite, other: MoneyWrite) => isRepeated(one, other) && one.sentAt === other.sentAt

const stored = storedList('unansweredWrites', moneyWrite, isSame)

/** Then the answer may be lost. */
const LATE_MS = 6000
/** How long a write that has succeeded stays known to other open pages. */
const DONE_MS = 3600_000

/**
 * "refused": the services have refused it, and the app looks whether it has taken effect all the same. "late": the user is told, and
 * can send it again.
 */
type Phase = 'awaited' | 'refused' | 'late'

interface Unanswered {
  readonly write: MoneyWrite
  readonly phase: Phase
}

/**
 * The money writes whose effect is not known, of all open pages and of earlier starts. For six seconds no other page sends the same
 * one, then all of them tell the user, and nothing is locked any more. Only the page whose own request is still running stays busy by
 * `WritesStore`, at most until the timeout of `core/http.ts`.
 */
class Store extends BaseStore<{ readonly unanswered: readonly Unanswered[] }> {
  constructor() {
    super({ unanswered: [] })
    stored.follow(() => this.#read())
    this.#read()
    AccountStore.onChanged(() => {
      // A log-out has removed the records, which the next start needs.
      for (const { write } of this.getState().unanswered) if (isOfUser(write)) stored.add(write)
    })
  }

  /** Whether a write with this key may still be answered in time. */
  isAwaited(key: string): boolean {
    return this.getState().unanswered.some(({ write, phase }) => phase === 'awaited' && keyOf(write) === key)
  }

  /** Returns the records of all open pages, also of writes that have succeeded. */
  readonly records = stored.read

  /**
   * Stores a write that is about to be sent. It takes the place of an earlier one that it repeats. Returns undefined if another page has
   * sent that one, and it has no answer yet or is not among the `known` records, which the user has seen.
   */
  add(write: Omit<MoneyWrite, 'sentAt'>, known: readonly MoneyWrite[]): MoneyWrite | undefined {
    this.#read()
    const sent = { ...write, sentAt: Date.now() }
    const repeated = this.records().filter(other => isRepeated(other, sent))
    if (this.getState().unanswered.some(other => other.phase !== 'late' && isRepeated(other.write, sent)))
      return undefined
    if (!repeated.every(other => known.some(one => isSame(one, other)))) return undefined
    const old = this.records().filter(({ isDone, sentAt }) => isDone && Math.abs(sent.sentAt - sentAt) > DONE_MS)
    for (const other of [...repeated, ...old]) this.remove(other)
    stored.add(sent)
    this.setState({ unanswered: [...this.getState().unanswered, this.#await(sent)] })
    return sent
  }

  /** Called when the write has succeeded. */
  setDone(write: MoneyWrite): void {
    // At once, so that other pages always find one of the two records.
    stored.add({ ...write, isDone: true })
    this.#read()
  }

  /** Called when the write has had no effect, or when the user has closed the notice. */
  remove(write: MoneyWrite): void {
    stored.remove(write)
    this.setState({ unanswered: this.getState().unanswered.filter(other => !isSame(other.write, write)) })
  }

  /** Has the user told that the answer is late or lost, or says nothing. */
  setLate(write: MoneyWrite): void {
    this.#setPhase(write, 'late')
  }

  /** Called when the services have refused the write, until `remove` or `setLate` says what that means. */
  setRefused(write: MoneyWrite): void {
    if (this.isAwaited(keyOf(write))) this.#setPhase(write, 'refused')
  }

  /**
   * Waits until the app has looked whether a refused write with this key has taken effect. Resolves to false if it may have: then the
   * user is told first.
   */
  refusalSettled(key: string): Promise<boolean> {
    const refused = this.getState().unanswered.find(({ write, phase }) => phase === 'refused' && keyOf(write) === key)
    if (!refused) return Promise.resolve(true)
    return new Promise(resolve => {
      const stop = this.listen(({ unanswered }) => {
        const now = unanswered.find(({ write }) => isSame(write, refused.write))
        if (now?.phase === 'refused') return
        stop()
        resolve(!now)
      })
    })
  }

  #setPhase(write: MoneyWrite, phase: Phase): void {
    const { unanswered } = this.getState()
    this.setState({ unanswered: unanswered.map(other => (isSame(other.write, write) ? { write, phase } : other)) })
  }

  #await(write: MoneyWrite): Unanswered {
    const left = write.sentAt + LATE_MS - Date.now()
    // More is left only if the phone's clock was put back.
    const isLate = left <= 0 || left > LATE_MS
    if (!isLate) setTimeout(() => this.setLate(write), left)
    return { write, phase: isLate ? 'late' : 'awaited' }
  }

  /** Reads what other pages have changed. Writes of other accounts stay: a log-out has removed their records. */
  #read(): void {
    const writes = this.records().filter(({ isDone }) => !isDone)
    const { unanswered } = this.getState()
    const kept = unanswered.filter(({ write }) => !isOfUser(write) || writes.some(other => isSame(other, write)))
    const added = writes.filter(write => !unanswered.some(other => isSame(other.write, write)))
    if (added.length === 0 && kept.length === unanswered.length) return
    this.setState({ unanswered: [...kept, ...added.map(write => this.#await(write))] })
  }
}

export const UnansweredStore = new Store()

function isOfUser({ account }: MoneyWrite): boolean {
  return account === AccountStore.getState().currentAccount
}
