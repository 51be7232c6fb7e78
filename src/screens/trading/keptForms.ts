import type { PaymentWatch } from '@core/latestPayment'
import type { OrderEntryState, Side } from '@domain/market/placing/orderEntry'
import { isSameMarket, type MarketPair } from '@domain/money/market'
import { SessionStore } from '@domain/services/session/SessionStore'
import type { Outcome } from '@domain/transactions/operations'
import { AccountStore } from '@domain/user/AccountStore'

export type OrderEntries = Readonly<Record<Side, OrderEntryState>>

/** An order that the user has sent. */
export interface SentOrder {
  readonly account: string
  readonly side: Side
  readonly watch: PaymentWatch
  /** The outcome of the order. */
  readonly end: Promise<Outcome>
}

interface KeptForms {
  readonly market: MarketPair
  readonly entries: OrderEntries
  /** The only account that gets the forms back. Undefined: any. */
  readonly account: string | undefined
  /** Resolves to an order that goes on, because the same user has logged in. */
  readonly order: Promise<SentOrder | undefined>
}

let kept: KeptForms | undefined

/**
 * Keeps the forms of a visitor, whom the login screen may lead back to the market. `sent`: an order that the services have
 * not accepted without a login.
 */
export function keepForms(market: MarketPair, entries: OrderEntries, sent: SentOrder | undefined): void {
  const isVisitor = AccountStore.getState().currentAccount === undefined
  kept = isVisitor ? { market, entries, account: sent?.account, order: afterLogin(sent) } : undefined
}

export function keptForms(market: MarketPair): KeptForms | undefined {
  if (!kept || !isSameMarket(kept.market, market)) return undefined
  return kept.account === undefined || kept.account === AccountStore.getState().currentAccount ? kept : undefined
}

async function afterLogin(sent: SentOrder | undefined): Promise<SentOrder | undefined> {
  if (!sent || !SessionStore.getState().isLoginWanted || !(await SessionStore.askLogin())) return undefined
  // The user can be logged out while an order is under way: it must not be placed again.
  if ((await sent.end.catch(() => undefined)) !== 'cancelled') return undefined
  return AccountStore.getState().currentAccount === sent.account ? sent : undefined
}
