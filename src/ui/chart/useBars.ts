import { messageOf } from '@core/UserError'
import { useCallback, useEffect, useRef, useState } from 'react'
import { type ChartBar, type ChartFeed, followBars } from './feed'

/** A chart that shows the bars of a feed. */
export interface BarsPlot {
  readonly feed: ChartFeed
  /** Replaces all bars. */
  show(bars: readonly ChartBar[], bucketSize: number): void
  /** Replaces the last bar, or adds the next one. */
  add(bar: ChartBar): void
}

type Status = 'loading' | 'shown' | 'empty' | 'failed'

/** Fills the plot with the bars of its feed that have this width, and keeps them up to date. */
export function useBars(plot: BarsPlot | undefined, bucketSize: number) {
  const [known, setKnown] = useState<{ plot: BarsPlot; bucketSize: number; status: Status; reason?: string }>()
  const end = useRef<() => void>(undefined)
  const load = useCallback(() => {
    if (!plot) return
    const tell = (status: Status) => setKnown({ plot, bucketSize, status })
    // The same object for all later bars, so that they do not render the chart's component again.
    const shown = { plot, bucketSize, status: 'shown' } as const
    tell('loading')
    end.current = followBars(plot.feed, bucketSize, {
      onBars: bars => {
        plot.show(bars, bucketSize)
        if (bars.length > 0) setKnown(shown)
        else tell('empty')
      },
      onBar: bar => {
        plot.add(bar)
        setKnown(shown)
      },
      onError: error => {
        console.error('The bars of the chart could not be loaded.', error)
        setKnown({ plot, bucketSize, status: 'failed', reason: messageOf(error) })
      },
    })
  }, [plot, bucketSize])
  useEffect(() => {
    load()
    return () => end.current?.()
  }, [load])
  const isCurrent = known?.plot === plot && known?.bucketSize === bucketSize
  return { status: isCurrent ? known.status : 'loading', reason: known?.reason, reload: load }
}
