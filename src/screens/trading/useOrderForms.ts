import type { Answer, ChainAccount, ChainAsset } from '@chainlib/chain/objects'
import { queryClient } from '@core/queryClient'
import { useStore } from '@core/useStore'
import { useBalance } from '@domain/live/useBalance'
import { useAccount } from '@domain/live/useChainObject'
import {
  emptyEntry,
  enterOrder,
  type OrderEntryState,
  type Side,
  spendAll,
  toOrderEntryForm,
} from '@domain/market/placing/orderEntry'
import { orderFee } from '@domain/market/placing/orderFee'
import type { OrderRules } from '@domain/market/placing/orderRules'
import { placeOrder } from '@domain/market/placing/placeOrder'
import type { Asset } from '@domain/money/Asset'
import { toChainAmount } from '@domain/money/decimal'
import type { MarketPair } from '@domain/money/market'
import { AccountStore } from '@domain/user/AccountStore'
import { useQuery } from '@tanstack/react-query'
import { notifyError } from '@ui/messages/notifyError'
import { useTask } from '@ui/useTask'
import { useUnmountSignal } from '@ui/useUnmountSignal'
import { useCallback, useState } from 'react'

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
  /** What the account holds of it, in whole units. Undefined until it is known. */
  readonly balance: string | undefined
  /** Spends the whole balance, less a fee in the same asset. */
  spendBalance(): void
  /** In the asset that pays it. */
  readonly fee: Asset | undefined
  send(): void
  /** The side whose order is being sent. */
  readonly sending: Side | undefined
}

/** The buy form and the sell form of a market. Each keeps its texts while the other one shows. */
export function useOrderForms(market: MarketPair, side: Side, rules: OrderRules): OrderForms {
  const currentAccount = useStore(AccountStore, state => state.currentAccount)
  const account = useAccount(currentAccount ?? null)
  const [entries, setEntries] = useState({ buy: emptyEntry, sell: emptyEntry })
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
  const unmountSignal = useUnmountSignal()
  const [sentSide, setSentSide] = useState(side)
  const placing = useTask(async (account: ChainAccount) => {
    setSentSide(side)
    try {
      const form = toOrderEntryForm(entry, side, market)
      await placeOrder({ account, pair: market, side, form }, rules, unmountSignal())
    } catch (error) {
      notifyError(error)
    }
    // The account may have to pay the next fee in another asset.
    void fee.refetch()
  })

  const { busy } = placing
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
  const spendBalance = () => {
    const held = toChainAmount(balance ?? '', soldAsset.precision)
    if (!held || !fee.data) return
    const cost = fee.data.asset_id === soldAsset.id ? BigInt(fee.data.amount) : 0n
    change(entry => spendAll(entry, held > cost ? held - cost : 0n, side, market))
  }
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
    send: () => account && placing.run(account),
    sending: busy ? sentSide : undefined,
  }
}
