import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { Apis } from '@chainlib-ws'
import { withTimeout } from '@core/withTimeout'
import { SettingsActions } from '@domain/settings/SettingsActions'
import { SettingsStore } from '@domain/settings/SettingsStore'
import { openWallet, walletOpened } from '@domain/wallet/openWallet'
import { attempt } from './attempt'
import type { Phase } from './BlockchainStore'
import { isAutomatic } from './rankNodes'

let isRefusalTold = false

const TIMEOUT_MS = 5000

/** Some databases neither open nor fail. The app goes on without the wallet, which joins it when it comes after all. */
const orLater = (work: Promise<void>) => withTimeout(work, TIMEOUT_MS, new Error("The wallet's database keeps silent"))

/**
 * A new socket knows nothing of what was subscribed to on earlier ones, and may lead to another chain.
 * A step that fails leaves out its part of the app, no more.
 */
export async function loadFromNode(url: string): Promise<Phase> {
  await attempt(() => rememberNode(url))
  const chainId = Apis.chainId()
  const [walletError, cacheError] = await Promise.all([
    attempt(() => chainId && orLater(openWallet(chainId))),
    attempt(() => ChainStore.resetCache()),
  ])
  if (isRefusal(walletError) && !isRefusalTold) {
    isRefusalTold = true
    alert("Can't access local storage.\nPlease make sure your browser is not in private/incognito mode.")
  }
  await attempt(() => orLater(walletOpened()))
  // Loads after the first screen, which has no market.
  void attempt(async () => (await import('@domain/market/PairSubscription')).livePair.renew())
  return isClockError(cacheError) ? 'clock' : 'ready'
}

function rememberNode(url: string): void {
  SettingsActions.changeSetting({ setting: 'activeNode', value: url })
  const { apiServer } = SettingsStore.getState().settings
  if (!isAutomatic(apiServer)) SettingsActions.changeSetting({ setting: 'apiServer', value: url })
}

/** What browsers answer that forbid databases, for instance in private windows. */
function isRefusal(error: unknown): boolean {
  return error instanceof Error && ['InvalidStateError', 'SecurityError', 'UnknownError'].includes(error.name)
}

function isClockError(error: unknown): boolean {
  return error instanceof Error && error.message === 'ChainStore sync error, please check your system clock'
}
