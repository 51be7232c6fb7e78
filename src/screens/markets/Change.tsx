import type { Answer } from '@chainlib/chain/objects'
import type { MarketStats } from '@domain/market/marketStats'
import { MarketFigure } from './MarketFigure'
import { changeFigure } from './marketPrice'

interface ChangeProps {
  /** Undefined until they are known, null if they cannot be read. */
  stats: Answer<MarketStats>
  /** Whether a rise has a "+". */
  plus?: boolean
}

/** The change of a market's price within a day. */
export function Change({ stats, plus = false }: ChangeProps) {
  return (
    <span className={`change chip ${Number(stats?.change) < 0 ? 'down' : ''}`}>
      <MarketFigure stats={stats}>{({ change }) => changeFigure(change, plus)}</MarketFigure>
    </span>
  )
}
