import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { ClockError } from '@chainlib/chain/cache/ClockError'
import { MarketsActions } from '@domain/market/MarketsActions'
import { attempt } from './attempt'
import { openWalletOfNode } from './openUserWallet'

/**
 * Reads what the app needs after each new connection: earlier subscriptions are gone, and the node may serve another chain.
 * Returns by how many ms the node's newest block is ahead of this phone's clock. Throws if the node does not answer.
 */
export async function loadFromNode(): Promise<number> {
  const cache = attempt(() => ChainStore.resetCache(true, 0))
  // Not awaited: the chain works without the wallet, and some databases neither open nor fail.
  void attempt(() => openWalletOfNode(cache))
  const error = await cache
  if (error && !(error instanceof ClockError)) throw error
  void attempt(() => MarketsActions.renewSubscription())
  return ChainStore.getHeadBlockDate().getTime() - Date.now()
}
