import type { Query } from '@tanstack/react-query'
import { queryClient } from './queryClient'

/**
 * When the reads are repeated again: the services credit a payment long after its block, and can answer from copies that are seconds
 * behind. The last times serve users who wait two minutes, as `app.effect_unknown` tells them.
 */
const LATER_MS = [5000, 12_000, 30_000, 60_000, 90_000, 120_000]
let timers: readonly ReturnType<typeof setTimeout>[] = []

/** Running reads are restarted after a change only if the last answer is newer than this: on a slow line they would never end. */
const FRESH_MS = 20_000

/**
 * To be called whenever the services may know something new: after a payment or write, also of another page, and also if it was refused or
 * its answer lost. Repeats the reads on the screen quietly, at once and again for two minutes. Settles when the first answers are there.
 */
export function refreshReads(): Promise<void> {
  for (const timer of timers) clearTimeout(timer)
  timers = LATER_MS.map(ms => setTimeout(() => void quietly(repeat), ms))
  return quietly(() => {
    void restart(({ state }) => Date.now() < state.dataUpdatedAt + FRESH_MS)
    return repeat()
  })
}

/** Repeats some reads quietly and once. Lets running ones go on. */
export function repeatReads(some: readonly Query[]): Promise<void> {
  return quietly(() => queryClient.refetchQueries({ predicate: read => some.includes(read) }, { cancelRefetch: false }))
}

/** Restarts the reads on the screen quietly, because running ones may get no answer: when the user or the network is back. */
export function resumeReads(): Promise<void> {
  // Not those that have failed before, such as by a login that the user has declined.
  restartFirstReads(({ state }) => state.errorUpdateCount === 0)
  return quietly(restart)
}

/** Restarts the reads on the screen as if their pages had just opened: after a tap for it, and in a new session. */
export function restartReads(): Promise<void> {
  restartFirstReads()
  return restart()
}

let isQuiet = false

/**
 * Whether the current read shows no notice, asks for no login and starts none: the user may have logged in on another device. To be
 * called before the first `await` of a `queryFn`.
 */
export function isQuietRead(): boolean {
  return isQuiet
}

function quietly<Result>(read: () => Result): Result {
  isQuiet = true
  const result = read()
  isQuiet = false
  return result
}

const reads = { queryKey: ['services'] } as const

/** Lets running reads go on. */
function repeat(): Promise<void> {
  return queryClient.invalidateQueries(reads, { cancelRefetch: false })
}

/** Lets only those running reads go on that have no data yet. */
function restart(isWanted: (read: Query) => boolean = () => true): Promise<void> {
  // A ledger that is loading its next page goes on: another request would take the place of that one.
  const isLoadingMore = ({ state }: Query) => state.fetchStatus === 'fetching' && state.fetchMeta?.fetchMore
  return queryClient.invalidateQueries({ ...reads, predicate: read => !isLoadingMore(read) && isWanted(read) })
}

/** The user waits for the first answers: these reads may ask for a login. */
function restartFirstReads(isWanted: (read: Query) => boolean = () => true): void {
  const isFirst = (read: Query) => read.state.data === undefined && isWanted(read)
  void queryClient.resetQueries({ ...reads, fetchStatus: 'fetching', predicate: isFirst })
}
