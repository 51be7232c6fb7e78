import type { Answer, ChainAccount } from '@chainlib/chain/objects'
import { type PaymentWatch, watchPayments } from '@core/latestPayment'
import { type Side, toOrderEntryForm } from '@domain/market/placing/orderEntry'
import type { OrderRules } from '@domain/market/placing/orderRules'
import { placeOrder } from '@domain/market/placing/placeOrder'
import type { MarketPair } from '@domain/money/market'
import { SessionStore } from '@domain/services/session/SessionStore'
import { useErrorNotice } from '@ui/messages/useErrorNotice'
import { usePageSignal } from '@ui/usePageSignal'
import { useTask } from '@ui/useTask'
import { useEffect, useRef, useState } from 'react'
import { keepForms, keptForms, type OrderEntries, type SentOrder } from './keptForms'

interface Placing {
  market: MarketPair
  entries: OrderEntries
  rules: OrderRules
  /** Undefined until an order can be checked. */
  account: Answer<ChainAccount>
}

/** Sends the orders of a market's two forms, each as a task of its own. An order that needs a login goes on after it. */
export function useSentOrders({ market, entries, rules, account }: Placing) {
  const pageSignal = usePageSignal()
  /** The order that is being sent, kept after its end while the login screen opens. */
  const sent = useRef<SentOrder>(undefined)
  const place = async (side: Side, account: ChainAccount, watch = watchPayments()) => {
    const form = toOrderEntryForm(entries[side], side, market)
    const end = placeOrder({ account, pair: market, side, form }, rules, { signal: pageSignal, watch })
    sent.current = { account: account.name, side, watch, end }
    try {
      await end
    } finally {
      if (!SessionStore.getState().isLoginWanted) sent.current = undefined
    }
  }
  const tasks = { buy: useTask(place), sell: useTask(place) }
  useErrorNotice(tasks.buy.error)
  useErrorNotice(tasks.sell.error)
  const send = (side: Side, watch?: PaymentWatch) => {
    if (!account) return
    tasks[side === 'buy' ? 'sell' : 'buy'].clear()
    tasks[side].run(side, account, watch)
  }

  // The login screen unmounts this page. After the login the order goes on in a new one, once market and account are known.
  useEffect(() => () => keepForms(market, entries, sent.current), [market, entries])
  const [resumed, setResumed] = useState<SentOrder>()
  useEffect(() => void keptForms(market)?.order.then(setResumed), [market])
  useEffect(() => {
    if (!resumed || !account) return
    setResumed(undefined)
    send(resumed.side, resumed.watch)
  })
  return { send, isSending: (side: Side) => tasks[side].busy }
}
