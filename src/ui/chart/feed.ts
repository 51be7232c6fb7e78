/** The trades of one period. */
export interface ChartBar {
  /** Start of the period, in milliseconds since 1970. */
  readonly time: number
  readonly open: number
  readonly high: number
  readonly low: number
  readonly close: number
  readonly volume: number
}

/** The prices of one market. */
export interface ChartFeed {
  /** Returns all bars of this width (in seconds), oldest first. */
  bars(bucketSize: number): Promise<readonly ChartBar[]>
  /** Calls back with the last bar whenever it changes, and with each new one. Returns the function that ends it. */
  follow(bucketSize: number, onBar: (bar: ChartBar) => void): () => void
}

interface BarsListener {
  onBars(bars: readonly ChartBar[]): void
  onBar(bar: ChartBar): void
  onError(error: unknown): void
}

/**
 * Loads the bars of one width and then reports the live ones. Returns the function that ends it; after that nothing is
 * reported, not even the answer to a request in flight.
 */
export function followBars(feed: ChartFeed, bucketSize: number, listener: BarsListener): () => void {
  // Live bars are followed from the start, so that no trade is missed while the list loads.
  let early: ChartBar[] | undefined = []
  let isOver = false
  const unfollow = feed.follow(bucketSize, bar => {
    if (isOver) return
    if (early) early.push(bar)
    else listener.onBar(bar)
  })
  const end = () => {
    if (!isOver) unfollow()
    isOver = true
  }
  feed.bars(bucketSize).then(
    bars => {
      if (isOver) return
      // The list is newer than the live bars that came before it.
      const newer = early?.filter(({ time }) => time > (bars.at(-1)?.time ?? 0)) ?? []
      early = undefined
      listener.onBars(bars)
      for (const bar of newer) listener.onBar(bar)
    },
    (error: unknown) => {
      if (isOver) return
      end()
      listener.onError(error)
    },
  )
  return end
}
