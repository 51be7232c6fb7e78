import { Tabs } from '@base-ui/react/tabs'
import type { DrawingTool } from '@ui/chart/drawings'
import { ChartLine, PencilOff } from 'lucide-react'
import { useState } from 'react'
import { ChartSheet } from './ChartSheet'
import styles from './ChartToolbar.module.css'
import { getResolutionsFromBuckets } from './chartWidths'
import { FullScreenButton } from './FullScreenButton'
import { useText } from './text'

interface ChartToolbarProps {
  /** Widths of bars on offer, in seconds. */
  buckets: readonly number[]
  bucketSize: number
  onBucketSize(seconds: number): void
  tool: DrawingTool | undefined
  onTool(tool: DrawingTool | undefined): void
}

/** The widths of the bars, a sheet with indicators and drawing tools, and the full screen. */
export function ChartToolbar({ buckets, bucketSize, onBucketSize, tool, onTool }: ChartToolbarProps) {
  const text = useText()
  const [isOpen, setOpen] = useState(false)
  return (
    <div className={styles['toolbar']}>
      <Tabs.Root className={styles['widths']} value={bucketSize} onValueChange={onBucketSize}>
        <Tabs.List className={`tabs ${styles['tabs']}`} aria-label={text('exchange.bar_width')}>
          {getResolutionsFromBuckets(buckets).map(({ seconds, label }) => (
            <Tabs.Tab key={seconds} value={seconds}>
              {label}
            </Tabs.Tab>
          ))}
        </Tabs.List>
      </Tabs.Root>
      {tool ? (
        <button
          type="button"
          className="icon-button"
          aria-label={text('exchange.drawing_end')}
          onClick={() => onTool(undefined)}
        >
          <PencilOff className="icon" />
        </button>
      ) : (
        <button
          type="button"
          className="icon-button"
          aria-label={text('exchange.indicators')}
          onClick={() => setOpen(true)}
        >
          <ChartLine className="icon" />
        </button>
      )}
      <FullScreenButton />
      <ChartSheet open={isOpen} onClose={() => setOpen(false)} onTool={onTool} />
    </div>
  )
}
