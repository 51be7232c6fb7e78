import { nextPaint } from '@core/nextPaint'
import { useEffect, useState } from 'react'
import { arePricesKnown } from './lastPrice'

/**
 * Whether a list of amounts may render their values: once the amounts have been painted. A value takes longer to render, and waits
 * for the node anyway. On the way back to a page whose prices are known, at once.
 */
export function useHasValues(hasAmounts: boolean): boolean {
  const [hasValues, setHasValues] = useState(arePricesKnown)
  useEffect(() => {
    if (hasAmounts) void nextPaint().then(() => setHasValues(true))
  }, [hasAmounts])
  return hasValues
}
