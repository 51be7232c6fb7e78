import { nextPaint } from '@core/nextPaint'
import { useEffect, useState } from 'react'

/** As many as a phone shows at once. */
const FIRST = 12
const MORE = 100

/**
 * Returns how many rows of a list to render: at first those that fit on the screen, and after each paint some more. So neither
 * the tap that opens a long list waits for its end, nor the next tap. `rows`: the length of the list, 0 until it is known.
 */
export function useRowLimit(rows: number): number {
  const [limit, setLimit] = useState(FIRST)
  const isWhole = limit >= rows
  useEffect(() => {
    let isWanted = !isWhole
    if (isWanted) void nextPaint().then(() => isWanted && setLimit(limit + MORE))
    return () => {
      isWanted = false
    }
  }, [limit, isWhole])
  return limit
}
