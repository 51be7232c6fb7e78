import type { Answer } from '@chainlib/chain/objects'
import type { MarketStats } from '@domain/market/marketStats'
import { Pending } from '@ui/Pending'
import { changeFigure } from './marketPrice'

interface ChangeProps {
  /** Undefined until they are known, null if they cannot be read. */
  stats: Answer<MarketStats>
  /** Whether a rise has a "+". */
  plus?: boolean
}

/** The change of a market's price within a day. */
export function Change({ stats, plus = false }: ChangeProps) {
  const change = stats?.change ?? '0.00'
  return (
    <span className={`change chip ${Number(change) < 0 ? 'down' : ''}`}>
      <Pending when={stats === undefined}>{changeFigure(change, plus)}</Pending>
    </span>
  )
}
