const MAX_SAMPLES = 10
/** If the head block is older than this, the node has stopped or the phone's clock is fast. */
const MAX_LAG_SECONDS = 30
/** How far a block may be ahead of the phone's clock, and of the time computed from the connection's first block. */
const MAX_JUMP_MS = 30_000
/** Blocks are made every 3 s. After this time without a new one, the node has stopped, or the whole chain. */
const STOPPED_MS = 30_000

interface Head {
  readonly time: string
  /** When it was last read, by the phone's clock, which the user can set back. */
  readonly seenAt: number
  /** When it was first read, by the clock of the page, which stops while the phone sleeps. */
  readonly uptime: number
}
let first: Head | undefined
let head: Head | undefined
/** The last time that a node has named, in ms since 1970, even if `headSeen` has ignored it. */
let named = 0
/** The newest head block of all connections: the next node may have stopped at the same one. */
let newest: Head | undefined
/** Local time minus chain time, in ms, oldest first. */
const samples: number[] = []

/** Estimates the chain's time from its head block. The cache and all transactions share this clock. */
export const chainClock = {
  /**
   * Ignores a block time that jumps ahead. Transactions would stay valid for as long, so that a node could keep one and
   * include it after the user has sent another.
   */
  headSeen(time: string): void {
    named = timeStringToDate(time).getTime()
    const uptime = newest?.time === time ? newest.uptime : performance.now()
    const seen = { time, seenAt: Date.now(), uptime }
    first ??= seen
    const expected = Math.max(Date.now(), timeStringToDate(first.time).getTime() + msSince(first))
    if (named > expected + MAX_JUMP_MS) {
      console.warn('The time of the head block cannot be right', time)
      return
    }
    head = seen
    if (!newest || isNewer(time, newest.time)) newest = seen
  },

  /** Must be called when the app disconnects from a chain. */
  forgetHead(): void {
    first = undefined
    head = undefined
  },

  /** Returns the time of the last head block that was read, or the epoch before the first. */
  headDate(): Date {
    return timeStringToDate(head?.time)
  },

  /**
   * Returns the last time that a node has named, in ms since 1970, or 0. Unlike `headDate` it jumps ahead after the phone has slept,
   * and if the node is wrong.
   */
  named(): number {
    return named
  },

  /** Returns the time from which ages count, in ms since 1970: that of the last head block, or the phone's before the first. */
  now(): number {
    return head ? chainClock.headDate().getTime() : Date.now()
  },

  /** Whether no node has named a newer block for 30 s. After the phone has slept, this is known once a head block has been read. */
  hasStopped(): boolean {
    return newest !== undefined && performance.now() - newest.uptime > STOPPED_MS
  },

  /** Compares the local clock with a new head block. Only the cache calls this, when the block arrives. */
  sampleOffset(): void {
    samples.push(Date.now() - chainClock.headDate().getTime())
    if (samples.length > MAX_SAMPLES) samples.shift()
  },

  /** Returns local time minus chain time, in ms: the median of the newest samples. */
  offset(): number {
    return [...samples].sort((a, b) => a - b)[Math.floor((samples.length - 1) / 2)] ?? 0
  },

  /**
   * Returns the latest time that the chain can have reached, in ms since 1970: the phone's clock may be slow, and the last block old.
   * Infinity before the first block of all.
   */
  latest(): number {
    if (samples.length === 0) return Number.POSITIVE_INFINITY
    const now = Date.now()
    return Math.max(now, now - chainClock.offset(), named)
  },

  /**
   * Returns the current time in whole seconds, to which expiration times are added. Uses the chain's time if the local
   * clock is slow: new transactions would already be expired.
   */
  baseSeconds(): number {
    const now = Math.ceil(Date.now() / 1000)
    if (!head) return now
    const chain = Math.ceil(chainClock.headDate().getTime() / 1000) + Math.floor(msSince(head) / 1000)
    return now - chain > MAX_LAG_SECONDS ? chain : Math.max(now, chain)
  },

  /**
   * Whether no block after this one can include a transaction, given its expiration in seconds and the time of the block, by default
   * of the head block. Does not believe a time that is too late: the node could still include the transaction.
   */
  isExpired(expiration: number, blockTime = head?.time): boolean {
    const chain = Math.min(timeStringToDate(blockTime).getTime() / 1000, chainClock.baseSeconds())
    // `headSeen` has accepted blocks that are a little ahead.
    const latest = Math.max(Date.now() / 1000, chain - MAX_JUMP_MS / 1000)
    return Math.min(chain, latest) > expiration
  },
}

/** A node that has stopped a few blocks earlier has none that is newer. If its block is much older, it has another clock. */
function isNewer(time: string, known: string): boolean {
  const lead = timeStringToDate(time).getTime() - timeStringToDate(known).getTime()
  return lead > 0 || lead < -STOPPED_MS
}

function msSince({ seenAt, uptime }: Head): number {
  return Math.max(0, Date.now() - seenAt, performance.now() - uptime)
}

/** Parses a time of the node, which is in UTC without a "Z". Returns the epoch if there is none. */
export function timeStringToDate(time: string | undefined): Date {
  if (!time) return new Date(0)
  return new Date(time.endsWith('Z') ? time : `${time}Z`)
}
