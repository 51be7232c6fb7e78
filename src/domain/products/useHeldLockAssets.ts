import { defaultFundDepositAsset } from '@core/config'
import { useStore } from '@core/useStore'
import { useHoldings } from '@domain/accounts/useHoldings'
import { useAccount } from '@domain/live/useChainObject'
import { AccountStore } from '@domain/user/AccountStore'

const [, ...lockAssets] = defaultFundDepositAsset

/** Returns the ids of the locked assets that the current account holds. */
export function useHeldLockAssets(): readonly string[] {
  const holdings = useHoldings(useAccount(useStore(AccountStore, state => state.currentAccount)))
  return lockAssets.filter(id => holdings?.balances.some(({ asset, amount }) => asset === id && amount > 0n))
}
