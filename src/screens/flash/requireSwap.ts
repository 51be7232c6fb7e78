import { readNow } from '@domain/services/requests/readNow'
import { FinalError } from '@domain/transactions/operations'
import { currentPeriod } from './swapPeriods'
import { changeOfSwap, type Swap } from './swapRules'

/** Throws if a confirmed swap is not possible any more, or not at its rate. */
export async function requireSwap(swap: Swap): Promise<void> {
  const change = changeOfSwap(swap, await readNow(currentPeriod, { symbol: swap.period.assetSwaps }))
  if (change) throw new FinalError(change)
}
