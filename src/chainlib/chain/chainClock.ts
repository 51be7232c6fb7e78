const MAX_SAMPLES = 10
/** If the head block is older than this, the node has stopped or the phone's clock is fast. */
const MAX_LAG_SECONDS = 30

let head: { readonly time: string; readonly seenAt: number } | undefined
/** Local time minus chain time, in ms, oldest first. */
const samples: number[] = []

/** Estimates the chain's time from its head block. The cache and all transactions share this clock. */
export const chainClock = {
  headSeen(time: string): void {
    head = { time, seenAt: Date.now() }
  },

  /** Must be called when the app disconnects from a chain. */
  forgetHead(): void {
    head = undefined
  },

  /** Returns the time of the last head block that was read, or the epoch before the first. */
  headDate(): Date {
    return timeStringToDate(head?.time)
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
   * Returns the current time in whole seconds, to which expiration times are added. Uses the chain's time if the local
   * clock is slow: new transactions would already be expired.
   */
  baseSeconds(): number {
    const now = Math.ceil(Date.now() / 1000)
    if (!head) return now
    const sinceSeen = Math.max(0, Math.floor((Date.now() - head.seenAt) / 1000))
    const chain = Math.ceil(chainClock.headDate().getTime() / 1000) + sinceSeen
    return now - chain > MAX_LAG_SECONDS ? chain : Math.max(now, chain)
  },
}

/** Parses a time of the node, which is in UTC without a "Z". Returns the epoch if there is none. */
export function timeStringToDate(time: string | undefined): Date {
  if (!time) return new Date(0)
  return new Date(time.endsWith('Z') ? time : `${time}Z`)
}
