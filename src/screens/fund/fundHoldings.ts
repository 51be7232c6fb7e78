import { productAssets } from '@core/config'
import type { DepositOffer } from '@domain/products/DepositDialog'
import type { FundAccount } from '@domain/products/useFundAccounts'

export interface FundHolding {
  readonly symbol: string
  /** null if it could not be read, as `frozen`. */
  readonly balance: number | null
  /** In running orders. */
  readonly frozen: number | null
}

/** Returns the free, the first locked and the second locked holding, in the order of `defaultFundDepositAsset`. */
export function fundHoldings(
  account: FundAccount,
): readonly [free: FundHolding, first: FundHolding, second: FundHolding] {
  return [
    { symbol: account.assetSymbol, balance: account.balance, frozen: 0 },
    {
      symbol: account.lockAccountSymbol,
      balance: account.lockAccountBalance,
      frozen: account.lockAccountFreezeBalance,
    },
    {
      symbol: account.lock2AccountSymbol,
      balance: account.lock2AccountBalance,
      frozen: account.lock2AccountFreezeBalance,
    },
  ]
}

const { ZTK, ZTK1, ZTK2 } = productAssets

/**
 * Returns what can be paid into the fund: ZTK and the locked assets that the payer holds. `chosen` stays when nothing is left of
 * it, so that no other is paid in its place.
 */
export function fundOffers(
  account: FundAccount,
  held: readonly string[],
  chosen: string | undefined,
): readonly [DepositOffer, ...DepositOffer[]] {
  const [free, first, second] = fundHoldings(account)
  const isOffered = (asset: string) => asset === chosen || held.includes(asset)
  const locked = [
    { asset: ZTK1.id, symbol: first.symbol, balance: first.balance },
    // Without the first locked asset, the second one has its name.
    { asset: ZTK2.id, symbol: isOffered(ZTK1.id) ? second.symbol : first.symbol, balance: second.balance },
  ]
  return [
    { asset: ZTK.id, symbol: free.symbol, balance: free.balance },
    ...locked.filter(({ asset }) => isOffered(asset)),
  ]
}
