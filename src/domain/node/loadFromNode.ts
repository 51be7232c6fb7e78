import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { ClockError } from '@chainlib/chain/cache/ClockError'
import { MarketsActions } from '@domain/market/MarketsActions'
import { attempt } from './attempt'

/**
 * Reads what the app needs after each new connection: earlier subscriptions are gone, and the node may serve another chain.
 * Returns by how many ms the node's newest block is ahead of this phone's clock. Throws if the node does not answer, or serves a
 * wrong chain.
 */
export async function loadFromNode(): Promise<number> {
  try {
    await ChainStore.resetCache(true, 0)
  } catch (error) {
    if (!(error instanceof ClockError)) throw error
  }
  void attempt(() => MarketsActions.renewSubscription())
  return ChainStore.getHeadBlockDate().getTime() - Date.now()
}
