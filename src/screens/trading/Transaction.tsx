import type { BookRow } from '@domain/market/orderBook'
import { transactionRules } from '@domain/market/placing/orderRules'
import { priceToMeet } from '@domain/market/priceToMeet'
import { getAssetName } from '@domain/money/assetName'
import { fromChainAmount } from '@domain/money/decimal'
import type { MarketPair } from '@domain/money/market'
import { SwipeTabs } from '@ui/SwipeTabs'
import { generatePath, useLocation, useNavigate, useParams } from 'react-router'
import { CanTrade } from './CanTrade'
import { FeeField } from './FeeField'
import { MarketHead } from './MarketHead'
import { MarketPage } from './MarketPage'
import { OrderForm } from './OrderForm'
import { OwnOrders } from './OwnOrders'
import { TransactionBook } from './TransactionBook'
import { TransactionHistory } from './TransactionHistory'
import { useText } from './text'
import { useOrderForms } from './useOrderForms'

/** The older trading page. Each of its views has an address. */
export default function Transaction() {
  return <MarketPage>{market => <Views market={market} />}</MarketPage>
}

const views = ['buy', 'sell', 'orders', 'history'] as const

function Views({ market }: { market: MarketPair }) {
  const text = useText()
  const navigate = useNavigate()
  const { marketID = '' } = useParams()
  const { pathname } = useLocation()
  const open = Math.max(
    0,
    views.findIndex(view => pathname.endsWith(`/${view}`)),
  )
  const view = views[open]
  const side = view === 'sell' ? 'sell' : 'buy'
  const forms = useOrderForms(market, side, transactionRules)
  const base = { symbol: getAssetName(market.base) }
  const quote = { symbol: getAssetName(market.quote) }

  /** Takes all offers down to the tapped one. */
  const pick = ({ order, totalToReceive, totalForSale }: BookRow) => {
    const { amount, precision } = order.isBid() ? totalToReceive : totalForSale
    forms.fill(priceToMeet(order), fromChainAmount(amount, precision))
  }
  return (
    <main className="tab-page">
      <h1 className="for-screen-readers">{text('webapp.navigation.trade')}</h1>
      <MarketHead market={market} />
      <SwipeTabs
        tabs={[
          text('transaction_pay'),
          text('transaction_sell'),
          text('transaction_orders'),
          text('transaction_history'),
        ]}
        open={open}
        onOpen={next => navigate(generatePath('/transaction/:marketID/:view', { marketID, view: views[next] ?? '' }))}
      >
        {view === 'orders' && <OwnOrders market={market} account={forms.account} withExpiration />}
        {view === 'history' && <TransactionHistory market={market} account={forms.account} />}
        {(view === 'buy' || view === 'sell') && (
          <>
            <OrderForm
              market={market}
              side={side}
              forms={forms}
              labels={{
                price: text('transaction_price', base),
                amount: text('transaction_amount', quote),
                turnover: text('transaction_turnover', base),
                send: text(side === 'buy' ? 'transaction_confirmPay' : 'transaction_confirmSell'),
              }}
              estimate={<CanTrade market={market} side={side} balance={forms.balance} />}
            >
              <FeeField {...forms.fee} />
            </OrderForm>
            <TransactionBook market={market} side={side} onPick={pick} />
          </>
        )}
      </SwipeTabs>
    </main>
  )
}
