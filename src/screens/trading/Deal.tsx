import { dealRules } from '@domain/market/placing/orderRules'
import { priceToMeet } from '@domain/market/priceToMeet'
import type { MarketPair } from '@domain/money/market'
import type { BookOrder } from '@domain/money/orders/BookOrder'
import { SwipeTabs } from '@ui/SwipeTabs'
import { useCallback, useState } from 'react'
import { useLocation } from 'react-router'
import styles from './Deal.module.css'
import { DealBook } from './DealBook'
import { MarketFills } from './MarketFills'
import { MarketPage } from './MarketPage'
import { OrderForm } from './OrderForm'
import { OwnOrders } from './OwnOrders'
import { useText } from './text'
import { useOrderForms } from './useOrderForms'

/** The newer trading page: a buy form, a sell form and the user's open orders. */
export default function Deal() {
  return <MarketPage>{market => <Trading market={market} />}</MarketPage>
}

const views = ['buy', 'sell', 'orders'] as const

function Trading({ market }: { market: MarketPair }) {
  const text = useText()
  const [open, setOpen] = useOpenView()
  const view = views[open]
  const side = view === 'sell' ? 'sell' : 'buy'
  const forms = useOrderForms(market, side, dealRules)
  const { fill } = forms
  const pick = useCallback((order: BookOrder) => fill(priceToMeet(order)), [fill])
  return (
    <main className="tab-page">
      <SwipeTabs
        tabs={[text('transaction_pay'), text('transaction_sell'), text('transaction_orders')]}
        open={open}
        onOpen={setOpen}
      >
        {view === 'orders' ? (
          <OwnOrders market={market} account={forms.account} />
        ) : (
          <div className={styles['trading']}>
            <div>
              <OrderForm
                market={market}
                side={side}
                forms={forms}
                units
                labels={{
                  price: text('transaction_depthPrice'),
                  amount: text('webapp.order.historyAmount'),
                  turnover: text('webapp.order.historyTotal'),
                  send: text(side === 'buy' ? 'transaction_pay' : 'transaction_sell'),
                }}
              />
              <MarketFills market={market} />
            </div>
            <DealBook market={market} onPick={pick} />
          </div>
        )}
      </SwipeTabs>
    </main>
  )
}

/** Returns the index of the view that the address names, until the user opens another one. */
function useOpenView() {
  const { key, pathname } = useLocation()
  const [choice, setChoice] = useState<{ key: string; open: number }>()
  const named = views.findIndex(view => pathname.endsWith(`/${view}`))
  const open = choice?.key === key ? choice.open : Math.max(named, 0)
  return [open, (open: number) => setChoice({ key, open })] as const
}
