import type { Answer, ChainAccount, ChainAsset } from '@chainlib/chain/objects'
import { useStore } from '@core/useStore'
import { useBalance } from '@domain/live/useBalance'
import { useAccount, useChain } from '@domain/live/useChainObject'
import {
  emptyEntry,
  enterOrder,
  type OrderEntryState,
  type Side,
  spendAll,
  toOrderEntryForm,
} from '@domain/market/placing/orderEntry'
import { type OrderRules, plannedOrder } from '@domain/market/placing/orderRules'
import { toChainAmount } from '@domain/money/decimal'
import type { MarketPair } from '@domain/money/market'
import { spendable } from '@domain/transactions/plannedFee'
import { type ShownFee, useFee } from '@domain/transactions/useFee'
import { AccountStore } from '@domain/user/AccountStore'
import { type RefObject, useCallback, useRef, useState } from 'react'
import { keptForms } from './keptForms'
import { useMarketData } from './useMarketData'
import { useSentOrders } from './useSentOrders'

export interface OrderForms {
  /** Undefined without a login. */
  readonly currentAccount: string | undefined
  readonly account: Answer<ChainAccount>
  readonly entry: OrderEntryState
  enter(field: 'priceText' | 'amountText' | 'turnoverText', text: string): void
  /** Shows what the typed amount costs, once the user has finished with the total. */
  completeTotal(): void
  /** Takes the texts of a tapped row of the order book, and scrolls to `priceField` if it is out of sight. */
  fill(price: string, amount?: string): void
  readonly priceField: RefObject<HTMLDivElement | null>
  readonly soldAsset: ChainAsset
  /** What the account holds of the asset sold, in whole units. Undefined until it is known. */
  readonly balance: string | undefined
  /** Spends the whole balance, less fees in the same asset, as soon as both are known. */
  spendBalance(): void
  readonly fee: ShownFee
  /** Whether market and account are known, without which no order can be checked. */
  readonly isReady: boolean
  send(): void
  /** Whether the order of this form is being sent. */
  readonly busy: boolean
}

/** The buy form and the sell form of a market. Each keeps its texts while the other one shows. */
export function useOrderForms(market: MarketPair, side: Side, rules: OrderRules): OrderForms {
  const currentAccount = useStore(AccountStore, state => state.currentAccount)
  const account = useAccount(currentAccount ?? null)
  const [entries, setEntries] = useState(() => keptForms(market)?.entries ?? { buy: emptyEntry, sell: emptyEntry })
  const entry = entries[side]
  const soldAsset = side === 'buy' ? market.base : market.quote

  const isReady = useMarketData(market, () => true) === true && !!account
  const orders = useSentOrders({
    market,
    entries,
    rules,
    account: isReady ? account : undefined,
  })

  const busy = orders.isSending(side)
  const change = useCallback(
    (next: (entry: OrderEntryState) => OrderEntryState) => {
      if (!busy) setEntries(entries => ({ ...entries, [side]: next(entries[side]) }))
    },
    [side, busy],
  )
  const priceField = useRef<HTMLDivElement>(null)
  const fill = useCallback(
    (priceText: string, amountText = '') => {
      change(() => enterOrder({ ...emptyEntry, priceText }, 'amountText', amountText, side, market))
      priceField.current?.scrollIntoView({ block: 'nearest' })
    },
    [change, side, market],
  )
  const balance = useBalance(soldAsset.id)
  const held = toChainAmount(balance ?? '', soldAsset.precision)
  const all = useChain(() => {
    const planned = { payer: account?.id, wish: rules.feeAsset }
    return held === undefined ? undefined : spendable('limit_order_create', held, soldAsset.id, planned)
  })
  const spendBalance = () =>
    change(({ awaitsBalance, ...entry }) => {
      // An empty balance leaves a typed amount alone.
      if (held === 0n) return entry
      return all === undefined ? { ...entry, awaitsBalance: true } : spendAll(entry, all, side, market)
    })
  const order = account && { account, pair: market, side, form: toOrderEntryForm(entry, side, market) }
  const fee = useFee(
    'limit_order_create',
    order ? plannedOrder(order, held ?? 0n, rules.feeAsset) : { payer: undefined, wish: rules.feeAsset },
  )
  // React renders again with the new texts before it shows any.
  if (entry.awaitsBalance && all !== undefined) spendBalance()
  return {
    currentAccount,
    account,
    entry,
    enter: (field, text) => change(entry => enterOrder(entry, field, text, side, market)),
    completeTotal: () =>
      change(entry => {
        // A total that buys nothing stays as typed, so that the user sees it. That of a whole balance is computed already.
        if (!entry.amountText || entry.spending !== undefined) return entry
        return enterOrder(entry, 'amountText', entry.amountText, side, market)
      }),
    fill,
    priceField,
    soldAsset,
    balance: currentAccount ? balance : '0',
    spendBalance,
    fee,
    isReady,
    send: () => orders.send(side),
    busy,
  }
}
