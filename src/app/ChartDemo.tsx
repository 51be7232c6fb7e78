import { ChartToolbar } from '@screens/trading/ChartToolbar'
import { useChartIndicators } from '@screens/trading/chartSettings'
import type { DrawingTool } from '@ui/chart/drawings'
import type { ChartBar, ChartFeed } from '@ui/chart/feed'
import { PriceChart } from '@ui/chart/PriceChart'
import { Checkbox } from '@ui/fields/Checkbox'
import { Segmented } from '@ui/fields/Segmented'
import { useState } from 'react'

/** Returns the bar after this one. Its price follows two waves, so that it looks the same each time. */
function nextBar({ time, close: open }: ChartBar, width: number): ChartBar {
  const step = time / width
  const close = 0.21 + 0.02 * Math.sin(step / 17) + 0.003 * Math.sin(step * 1.7)
  const shadow = 0.001 + 0.0008 * Math.sin(step * 2.3)
  const volume = 60_000 + 30_000 * Math.sin(step * 1.3)
  return {
    time: time + width,
    open,
    high: Math.max(open, close) + shadow,
    low: Math.min(open, close) - shadow,
    close,
    volume,
  }
}

/** Made-up bars; a new one comes every second. */
function growingFeed(): ChartFeed {
  const listOf = (seconds: number) => {
    const width = seconds * 1000
    const time = (Math.floor(Date.now() / width) - 300) * width
    const bars = [nextBar({ time, open: 0, high: 0, low: 0, close: 0.21, volume: 0 }, width)]
    while (bars.length < 300) bars.push(...bars.slice(-1).map(bar => nextBar(bar, width)))
    return bars
  }
  return {
    bars: async seconds => listOf(seconds),
    follow: (seconds, onBar) => {
      let [bar] = listOf(seconds).slice(-1)
      const timer = setInterval(() => {
        if (!bar) return
        bar = nextBar(bar, seconds * 1000)
        onBar(bar)
      }, 1000)
      return () => clearInterval(timer)
    },
  }
}

const feeds = {
  Growing: growingFeed(),
  Loading: { bars: () => new Promise(() => {}), follow: () => () => {} },
  Empty: { bars: async () => [], follow: () => () => {} },
  Failing: { bars: () => Promise.reject(new Error('Not reached')), follow: () => () => {} },
} satisfies Record<string, ChartFeed>
const feedNames = (['Growing', 'Loading', 'Empty', 'Failing'] as const).map(name => ({ value: name, label: name }))

export function ChartDemo() {
  const [feedName, setFeedName] = useState<keyof typeof feeds>('Growing')
  const [bucketSize, setBucketSize] = useState(3600)
  const [zoom, setZoom] = useState<number | 'all'>()
  const [tool, setTool] = useState<DrawingTool>()
  const indicators = useChartIndicators()
  return (
    <>
      <Segmented label="Feed" options={feedNames} value={feedName} onChoose={setFeedName} />
      <Checkbox onChange={event => setZoom(event.target.checked ? 'all' : undefined)}>{'All bars'}</Checkbox>
      <div
        data-ground="ink"
        style={{
          display: 'flex',
          flexDirection: 'column',
          height: 640,
          marginInline: 'calc(-1 * var(--space-4))',
          background: 'var(--ground)',
          color: 'var(--text)',
        }}
      >
        <ChartToolbar
          {...{ bucketSize, tool }}
          buckets={[300, 3600, 86_400]}
          onBucketSize={setBucketSize}
          onTool={setTool}
        />
        <PriceChart
          {...{ feed: feeds[feedName], bucketSize, indicators, tool, zoom }}
          priceDecimals={5}
          volumeDecimals={5}
          onToolDone={() => setTool(undefined)}
          figures
        />
      </div>
    </>
  )
}
