import type { PlainKey } from '@core/i18n/keys'
import type { gateway } from '@core/i18n/texts/gateway'
import { balanceRows } from '@domain/accounts/balanceRows'
import type { HeldCoins } from '@domain/products/useHeldCoins'

/** A coin of the account, or one that the partner lists and the account has none of. */
export interface FinancialRow {
  readonly symbol: string
  /** Id of the balance object, if there is one. */
  readonly balance?: string
  /** All of it is on order. */
  readonly isEmpty?: boolean
}

/** Returns the coins that the account holds, without hidden ones, then the listed coins that no symbol of them contains. */
export function financialRows(
  listed: readonly string[],
  { holdings, hiddenAssets, symbols }: HeldCoins,
): readonly FinancialRow[] {
  const held = (holdings ? balanceRows(holdings, hiddenAssets) : [])
    .filter(row => !row.isHidden)
    .map(({ id, asset, isEmpty }) => ({ symbol: symbols.get(asset) ?? '', balance: id, isEmpty }))
  const others = listed.filter(coin => !held.some(({ symbol }) => symbol.includes(coin)))
  return [...held, ...others.map(symbol => ({ symbol }))]
}

/** Where a button leads, or why it leads nowhere. `kvqTab`: the tab of the KVQ page that opens. */
export type Action =
  { readonly path: string; readonly kvqTab?: '0' | '1' } | { readonly error: PlainKey<[typeof gateway]> }

export function depositAction({ symbol, balance }: FinancialRow): Action {
  return symbol === 'KVQ' ? kvqAction('0', balance) : { error: 'gateway.no_deposit' }
}

export function withdrawAction({ symbol, balance }: FinancialRow): Action {
  if (!balance) return { error: 'webapp.wallet.no_balance' }
  return symbol.toLowerCase() === 'kvq' ? kvqAction('1', balance) : { error: 'gateway.no_withdrawal' }
}

export function transferAction({ balance }: FinancialRow): Action {
  return balance ? { path: `/transferAsset/${balance}` } : { error: 'webapp.wallet.no_balance' }
}

function kvqAction(kvqTab: '0' | '1', balance = '0'): Action {
  return { path: `/kvq_transfer/${balance}`, kvqTab }
}
