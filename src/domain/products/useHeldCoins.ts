import { isAsset } from '@chainlib/chain/cache/kinds'
import { useStore } from '@core/useStore'
import { type Holdings, useHoldings } from '@domain/accounts/useHoldings'
import { useAccount, useChainObjects } from '@domain/live/useChainObject'
import { SettingsStore } from '@domain/settings/SettingsStore'

export interface HeldCoins {
  /** Undefined for an account that the chain does not have. */
  readonly holdings: Holdings | undefined
  readonly hiddenAssets: readonly string[]
  /** By asset id, of what is held or hidden. */
  readonly symbols: ReadonlyMap<string, string>
}

/** Returns what the account holds, with the symbols. Undefined until it is known. */
export function useHeldCoins(accountName: string): HeldCoins | undefined {
  const hiddenAssets = useStore(SettingsStore, state => state.hiddenAssets)
  const account = useAccount(accountName)
  const holdings = useHoldings(account)
  const assets = useChainObjects([...Object.keys(account?.balances ?? {}), ...hiddenAssets])
  if (account === undefined || assets.includes(undefined)) return undefined
  const symbols = new Map(assets.flatMap(asset => (asset && isAsset(asset) ? [[asset.id, asset.symbol] as const] : [])))
  return { holdings, hiddenAssets, symbols }
}
