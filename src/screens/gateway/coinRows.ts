import type { PlainKey } from '@core/i18n/keys'
import type { gateway } from '@core/i18n/texts/gateway'
import { balanceRows } from '@domain/accounts/balanceRows'
import type { HeldCoins } from '@domain/products/useHeldCoins'
import type { GatewayTradePair } from '@domain/services/ZorbDexMethod'

/** A coin that the gateway takes in or pays out. */
export interface CoinRow {
  readonly symbol: string
  /** Undefined if the gateway does not list the coin in lower case. */
  readonly pair: GatewayTradePair | undefined
  /** Id of the balance object. Undefined if the account has none of the coin. */
  readonly balance: string | undefined
  /** All of it is on order. */
  readonly isEmpty: boolean
}

/** Returns the coins that the account holds, then the others. Hidden assets and coins that are closed both ways have no row. */
export function coinRows(pairs: readonly GatewayTradePair[], held: HeldCoins): readonly CoinRow[] {
  const { holdings, hiddenAssets, symbols } = held
  const pairOf = new Map(pairs.map(pair => [pair.coinType, pair]))
  const open = new Set(
    pairs.filter(pair => pair.openRecharge !== 0 || pair.openWithdraw !== 0).map(pair => pair.coinType.toUpperCase()),
  )
  for (const id of hiddenAssets) open.delete(symbols.get(id) ?? '')

  const rows: CoinRow[] = []
  const add = (symbol: string, balance?: { id: string; isEmpty: boolean }) => {
    if (!open.delete(symbol)) return
    const pair = pairOf.get(symbol.toLowerCase())
    rows.push({ symbol, pair, balance: balance?.id, isEmpty: balance?.isEmpty ?? false })
  }
  for (const row of holdings ? balanceRows(holdings, hiddenAssets) : []) add(symbols.get(row.asset) ?? '', row)
  for (const symbol of [...open]) add(symbol)
  return rows
}

/** Where a button leads, or why it leads nowhere. */
type Action = { readonly path: string } | { readonly error: PlainKey<[typeof gateway]> }

export function depositAction({ symbol, pair }: CoinRow): Action {
  if (!pair) return { error: 'webapp.wallet.no_support' }
  if (pair.openRecharge === 0) return { error: 'gateway.deposit_closed' }
  const parameter = `${pair.coinType}&${pair.tradePairId}&${pair.rechargeMinAmount ?? ''}`
  return { path: `/${isCoreCoin(symbol) ? 'btsDeposit' : 'rechargrCoin'}/${parameter}` }
}

export function withdrawAction({ symbol, pair, balance }: CoinRow): Action {
  if (!balance) return { error: 'webapp.wallet.no_balance' }
  if (!pair) return { error: 'webapp.wallet.no_support' }
  if (pair.openWithdraw === 0) return { error: 'gateway.withdraw_closed' }
  return { path: `/${isCoreCoin(symbol) ? 'btsWithdraw' : 'drv_withdraw'}/${pair.tradePairId}` }
}

/** Whether it is the chain's own coin, which moves between accounts without the gateway. */
export function isCoreCoin(symbol: string): boolean {
  return symbol === 'BTS'
}
