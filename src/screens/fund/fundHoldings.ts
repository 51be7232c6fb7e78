import type { FundAccount } from '@domain/products/useFundAccounts'

export interface FundHolding {
  readonly symbol: string
  /** null if it could not be read, as `frozen`. */
  readonly balance: number | null
  /** Amount in running orders. */
  readonly frozen: number | null
}

/** Whether a holding may have a balance: one that could not be read counts too, and shows as "--". */
export function isHeld({ balance }: FundHolding): boolean {
  return balance === null || balance > 0
}

/** Returns the free, the first locked and the second locked holding, in this order. */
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
