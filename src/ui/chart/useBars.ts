import { useCallback, useEffect, useRef, useState } from 'react'
import { type ChartBar, type ChartFeed, followBars } from './feed'

/** What shows the bars. */
export interface BarsPlot {
  /** Replaces all bars. */
  show(bars: readonly ChartBar[], bucketSize: number): void
  /** Replaces the last bar, or adds the next one. */
  add(bar: ChartBar): void
}

type Status = 'loading' | 'shown' | 'empty' | 'failed'

/** Fills the plot with the bars of this feed and width, and keeps them up to date. */
export function useBars(plot: BarsPlot | undefined, feed: ChartFeed, bucketSize: number) {
  const [known, setKnown] = useState<{ feed: ChartFeed; bucketSize: number; status: Status }>()
  const end = useRef<() => void>(undefined)
  const load = useCallback(() => {
    if (!plot) return
    const tell = (status: Status) => setKnown({ feed, bucketSize, status })
    tell('loading')
    end.current = followBars(feed, bucketSize, {
      onBars: bars => {
        plot.show(bars, bucketSize)
        tell(bars.length > 0 ? 'shown' : 'empty')
      },
      onBar: bar => {
        plot.add(bar)
        tell('shown')
      },
      onError: error => {
        console.error('The bars of the chart could not be loaded.', error)
        tell('failed')
      },
    })
  }, [plot, feed, bucketSize])
  useEffect(() => {
    load()
    return () => end.current?.()
  }, [load])
  const isCurrent = known?.feed === feed && known.bucketSize === bucketSize
  return { status: isCurrent ? known.status : 'loading', reload: load }
}
