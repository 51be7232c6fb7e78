import type { Answer, ChainAccount, ChainAsset } from '@chainlib/chain/objects'
import { queryClient } from '@core/queryClient'
import { useStore } from '@core/useStore'
import { useBalance } from '@domain/live/useBalance'
import { useAccount } from '@domain/live/useChainObject'
import { emptyEntry, enterOrder, type OrderEntryState, type Side, spendAll } from '@domain/market/placing/orderEntry'
import { orderFee } from '@domain/market/placing/orderFee'
import type { OrderRules } from '@domain/market/placing/orderRules'
import type { Asset } from '@domain/money/Asset'
import { toChainAmount } from '@domain/money/decimal'
import type { MarketPair } from '@domain/money/market'
import { AccountStore } from '@domain/user/AccountStore'
import { useQuery } from '@tanstack/react-query'
import { useCallback, useEffect, useState } from 'react'
import { keptForms } from './keptForms'
import { useMarketData } from './useMarketData'
import { useSentOrders } from './useSentOrders'

const FEE_RETRY_MS = 5_000

export interface OrderForms {
  /** Undefined without a login. */
  readonly currentAccount: string | undefined
  readonly account: Answer<ChainAccount>
  readonly entry: OrderEntryState
  enter(field: 'priceText' | 'amountText' | 'turnoverText', text: string): void
  /** Shows what the typed amount costs, once the user has finished with the total. */
  completeTotal(): void
  /** Takes the texts of a tapped row of the order book. */
  fill(price: string, amount?: string): void
  readonly soldAsset: ChainAsset
  /** What the account holds of the asset sold, in whole units. Undefined until it is known. */
  readonly balance: string | undefined
  /** Spends the whole balance, less a fee in the same asset, as soon as both are known. */
  spendBalance(): void
  /** Fee of the order, in the asset that pays it. */
  readonly fee: Asset | undefined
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

  const fee = useQuery(
    {
      queryKey: ['orderFee', account?.id, rules.feeAsset],
      queryFn: () => (account ? orderFee(account, rules) : null),
      enabled: !!account,
      refetchInterval: ({ state }) => (state.data ? false : FEE_RETRY_MS),
    },
    queryClient,
  )
  const isReady = useMarketData(market, () => true) === true && !!account
  const orders = useSentOrders({
    market,
    entries,
    rules,
    account: isReady ? account : undefined,
    // The account may have to pay the next fee in another asset.
    onEnd: () => void fee.refetch(),
  })

  const busy = orders.isSending(side)
  const change = useCallback(
    (next: (entry: OrderEntryState) => OrderEntryState) => {
      if (!busy) setEntries(entries => ({ ...entries, [side]: next(entries[side]) }))
    },
    [side, busy],
  )
  const fill = useCallback(
    (priceText: string, amountText = '') =>
      change(() => enterOrder({ ...emptyEntry, priceText }, 'amountText', amountText, side, market)),
    [change, side, market],
  )
  const balance = useBalance(soldAsset.id)
  const held = toChainAmount(balance ?? '', soldAsset.precision)
  const spendable = held !== undefined && fee.data ? lessFee(held, soldAsset, fee.data) : undefined
  const spendBalance = () =>
    change(({ awaitsBalance, ...entry }) => {
      // An empty balance leaves a typed amount alone.
      if (held === 0n) return entry
      return spendable === undefined ? { ...entry, awaitsBalance: true } : spendAll(entry, spendable, side, market)
    })
  useEffect(() => {
    if (entry.awaitsBalance && spendable !== undefined) spendBalance()
  })
  return {
    currentAccount,
    account,
    entry,
    enter: (field, text) => change(entry => enterOrder(entry, field, text, side, market)),
    completeTotal: () =>
      change(entry => {
        // Without an amount the text is no total, and the user has to see why. What a balance buys is complete.
        if (!entry.amountText || entry.spending !== undefined) return entry
        return enterOrder(entry, 'amountText', entry.amountText, side, market)
      }),
    fill,
    soldAsset,
    balance: currentAccount ? balance : '0',
    spendBalance,
    fee: fee.data ?? undefined,
    isReady,
    send: () => orders.send(side),
    busy,
  }
}

function lessFee(held: bigint, { id }: ChainAsset, fee: Asset): bigint {
  const cost = fee.asset_id === id ? BigInt(fee.amount) : 0n
  return held > cost ? held - cost : 0n
}
