import { useStore } from '@core/useStore'
import { fromChainAmount } from '@domain/money/decimal'
import { AccountStore } from '@domain/user/AccountStore'
import { isBalance } from './isBalance'
import { useAccount, useAsset, useChainObject } from './useChainObject'

/**
 * Returns what the current account holds of an asset, in whole units: "58204.16832". Undefined while it is not known.
 * `idOrSymbol` names the asset.
 */
export function useBalance(idOrSymbol: string | undefined): string | undefined {
  const account = useAccount(useStore(AccountStore, state => state.currentAccount))
  const asset = useAsset(idOrSymbol)
  const balanceId = asset ? account?.balances[asset.id] : undefined
  const balance = useChainObject(balanceId)
  if (!account || !asset) return undefined
  if (!balanceId) return '0'
  return balance && isBalance(balance) ? fromChainAmount(balance.balance, asset.precision) : undefined
}
