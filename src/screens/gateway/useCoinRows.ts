import { isAsset } from '@chainlib/chain/cache/kinds'
import { useStore } from '@core/useStore'
import { useHoldings } from '@domain/accounts/useHoldings'
import { useAccount, useChainObjects } from '@domain/live/useChainObject'
import type { GatewayTradePair } from '@domain/services/ZorbDexMethod'
import { SettingsStore } from '@domain/settings/SettingsStore'
import { type CoinRow, coinRows } from './coinRows'

/** Returns undefined until it is known what the account holds. */
export function useCoinRows(
  pairs: readonly GatewayTradePair[] | undefined,
  accountName: string,
): readonly CoinRow[] | undefined {
  const hiddenAssets = useStore(SettingsStore, state => state.hiddenAssets)
  const account = useAccount(accountName)
  const holdings = useHoldings(account)
  const assets = useChainObjects([...Object.keys(account?.balances ?? {}), ...hiddenAssets])
  if (!pairs || account === undefined || assets.includes(undefined)) return undefined
  const symbols = new Map(assets.flatMap(asset => (asset && isAsset(asset) ? [[asset.id, asset.symbol] as const] : [])))
  return coinRows(pairs, { holdings, hiddenAssets, symbols })
}
