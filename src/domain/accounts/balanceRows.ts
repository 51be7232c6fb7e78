import type { Holdings } from './holdingsOf'

export interface BalanceRow {
  /** Id of the balance object. */
  readonly id: string
  readonly asset: string
  readonly isEmpty: boolean
  readonly onOrder: bigint
  /** The user has hidden the asset. */
  readonly isHidden: boolean
}

/** Returns a row for each asset that the account holds or has on order, hidden assets last. */
export function balanceRows({ balances, onOrder }: Holdings, hiddenAssets: readonly string[]): readonly BalanceRow[] {
  return balances
    .map(({ id, asset, amount }) => ({
      id,
      asset,
      isEmpty: amount === 0n,
      onOrder: onOrder.get(asset) ?? 0n,
      isHidden: hiddenAssets.includes(asset),
    }))
    .filter(row => !row.isEmpty || row.onOrder !== 0n)
    .sort((one, other) => Number(one.isHidden) - Number(other.isHidden))
}
