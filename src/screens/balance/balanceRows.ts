import type { Holdings } from '@domain/accounts/holdingsOf'

export interface BalanceRow {
  /** Of the balance object. */
  readonly id: string
  readonly asset: string
  readonly isEmpty: boolean
  readonly onOrder: bigint
}

/** Of what the account holds or has on order, hidden assets last. */
export function balanceRows({ balances, onOrder }: Holdings, hiddenAssets: readonly string[]): readonly BalanceRow[] {
  const isHidden = ({ asset }: BalanceRow) => Number(hiddenAssets.includes(asset))
  return balances
    .map(({ id, asset, amount }) => ({ id, asset, isEmpty: amount === 0n, onOrder: onOrder.get(asset) ?? 0n }))
    .filter(row => !row.isEmpty || row.onOrder !== 0n)
    .sort((one, other) => isHidden(one) - isHidden(other))
}
