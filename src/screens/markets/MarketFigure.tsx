import type { Answer } from '@chainlib/chain/objects'
import type { MarketStats } from '@domain/market/marketStats'
import { Pending } from '@ui/Pending'
import type { ReactNode } from 'react'

interface MarketFigureProps {
  /** Undefined until they are known, null if they cannot be read. */
  stats: Answer<MarketStats>
  /** Class of the placeholder. */
  className?: string | undefined
  children(stats: MarketStats): ReactNode
}

/** A figure from a market's last day, or "--" if that cannot be read: 0 would say that there was no trade. */
export function MarketFigure({ stats, className, children }: MarketFigureProps) {
  if (stats === null) return '--'
  return (
    <Pending when={!stats} className={className}>
      {stats ? children(stats) : '------'}
    </Pending>
  )
}
