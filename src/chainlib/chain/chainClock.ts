const MAX_SAMPLES = 10
/** A head block that is older means that the node stands still or that the phone's clock runs fast. */
const MAX_LAG_SECONDS = 30

let head: { readonly time: string; readonly seenAt: number } | undefined
/** Local time minus chain time, in ms, oldest first. */
const samples: number[] = []

/** The chain's time, as far as its head block tells. One clock for the cache and all transactions. */
export const chainClock = {
  headSeen(time: string): void {
    head = { time, seenAt: Date.now() }
  },

  /** To be called when the app leaves a chain. */
  forgetHead(): void {
    head = undefined
  },

  /** As last read; the epoch before that. */
  headDate(): Date {
    return timeStringToDate(head?.time)
  },

  /** Compares the local clock with the head block just received. Called by the cache alone, at regular intervals. */
  sampleOffset(): void {
    samples.push(Date.now() - chainClock.headDate().getTime())
    if (samples.length > MAX_SAMPLES) samples.shift()
  },

  /** How far the local clock is ahead of the chain, in ms: the median of the newest samples. */
  offset(): number {
    return [...samples].sort((a, b) => a - b)[Math.floor((samples.length - 1) / 2)] ?? 0
  },

  /**
   * Returns the time from which expiries count, in whole seconds. With a slow local clock alone, new transactions would
   * have expired already.
   */
  baseSeconds(): number {
    const now = Math.ceil(Date.now() / 1000)
    if (!head) return now
    const sinceSeen = Math.max(0, Math.floor((Date.now() - head.seenAt) / 1000))
    const chain = Math.ceil(chainClock.headDate().getTime() / 1000) + sinceSeen
    return now - chain > MAX_LAG_SECONDS ? chain : Math.max(now, chain)
  },
}

/** The node writes UTC without a zone letter. Without a text, the epoch. */
export function timeStringToDate(time: string | undefined): Date {
  if (!time) return new Date(0)
  return new Date(time.endsWith('Z') ? time : `${time}Z`)
}
