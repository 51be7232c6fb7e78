import { UserError } from '@core/UserError'
import { readNow } from '@domain/services/requests/readNow'
import { currentPeriod } from './swapPeriods'
import { changeOfSwap, type Swap } from './swapRules'

/** Throws if a confirmed swap is not possible any more, or not at its rate. */
export async function requireSwap(swap: Swap): Promise<void> {
  const change = changeOfSwap(swap, await readNow(currentPeriod, { symbol: swap.period.assetSwaps }))
  if (change) throw new UserError(change)
}
