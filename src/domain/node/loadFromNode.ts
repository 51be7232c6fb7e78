import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { ClockError } from '@chainlib/chain/cache/ClockError'
import { MarketsActions } from '@domain/market/MarketsActions'
import { SettingsActions } from '@domain/settings/SettingsActions'
import { SettingsStore } from '@domain/settings/SettingsStore'
import { attempt } from './attempt'
import type { Phase } from './BlockchainStore'
import { openWalletOfNode } from './openUserWallet'
import { isAutomatic } from './rankNodes'

/**
 * Reads what the app needs after each new connection: earlier subscriptions are gone, and the node may serve another chain.
 * Returns "offline" for a node that accepts the login but does not answer. `retries`: see `resetCache`.
 */
export async function loadFromNode(
  url: string,
  retries?: number,
): Promise<Extract<Phase, 'ready' | 'clock' | 'offline'>> {
  await attempt(() => rememberNode(url))
  const cache = attempt(() => ChainStore.resetCache(true, retries))
  // Not awaited: the chain works without the wallet, and some databases neither open nor fail.
  void attempt(() => openWalletOfNode(cache))
  const cacheError = await cache
  void attempt(() => MarketsActions.renewSubscription())
  if (!cacheError) return 'ready'
  return cacheError instanceof ClockError ? 'clock' : 'offline'
}

function rememberNode(url: string): void {
  SettingsActions.changeSetting({ setting: 'activeNode', value: url })
  const { apiServer } = SettingsStore.getState().settings
  if (!isAutomatic(apiServer)) SettingsActions.changeSetting({ setting: 'apiServer', value: url })
}
