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
 * A new socket knows nothing of what was subscribed to on earlier ones, and may lead to another chain.
 * A step that fails leaves out its part of the app, no more.
 */
export async function loadFromNode(url: string): Promise<Phase> {
  await attempt(() => rememberNode(url))
  const cache = attempt(() => ChainStore.resetCache())
  // No chain needs the wallet, and some databases neither open nor fail.
  void attempt(() => openWalletOfNode(cache))
  const cacheError = await cache
  void attempt(() => MarketsActions.renewSubscription())
  return cacheError instanceof ClockError ? 'clock' : 'ready'
}

function rememberNode(url: string): void {
  SettingsActions.changeSetting({ setting: 'activeNode', value: url })
  const { apiServer } = SettingsStore.getState().settings
  if (!isAutomatic(apiServer)) SettingsActions.changeSetting({ setting: 'apiServer', value: url })
}
