import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { timeStringToDate } from '@chainlib/chain/chainClock'

const TOLERANCE_MS = 5000

/** Whether the head block in the cache is as new as it should be by this device's clock. */
export function isInSync(): boolean {
  const head = ChainStore.getObject('2.1.0')
  if (!head) return true
  const expected = timeStringToDate(head.time).getTime() + ChainStore.getEstimatedChainTimeOffset()
  return Math.abs(Date.now() - expected) < TOLERANCE_MS
}
