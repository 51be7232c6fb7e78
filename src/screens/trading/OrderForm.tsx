import type { Side } from '@domain/market/placing/orderEntry'
import { getAssetName } from '@domain/money/assetName'
import { format_number } from '@domain/money/formatNumber'
import type { MarketPair } from '@domain/money/market'
import { Button } from '@ui/Button'
import { Form } from '@ui/fields/Form'
import { useNavigate } from 'react-router'
import { OrderField } from './OrderField'
import styles from './OrderForm.module.css'
import { useText } from './text'
import { useMarketData } from './useMarketData'
import type { OrderForms } from './useOrderForms'

interface OrderFormProps {
  market: MarketPair
  side: Side
  forms: OrderForms
}

/** Places a limit order. A tap on the balance spends all of it. */
export function OrderForm({ market, side, forms }: OrderFormProps) {
  const text = useText()
  const navigate = useNavigate()
  // Nothing is ordered at a price that nobody can compare.
  const isReady = useMarketData(market, () => true) ?? false
  const { currentAccount, account, entry, soldAsset, balance } = forms
  return (
    <Form className={styles['form'] ?? ''} busy={forms.busy} onSubmit={forms.send}>
      <button type="button" className={styles['balance']} disabled={!account} onClick={forms.spendBalance}>
        <span>{text('transaction_currentBalance', { symbol: getAssetName(soldAsset, true) })}:</span>{' '}
        {format_number(balance, soldAsset.precision, false)}
      </button>
      <OrderField
        label={text('transaction_depthPrice')}
        unit={market.base}
        value={entry.priceText}
        onValue={text => forms.enter('priceText', text)}
      />
      <OrderField
        label={text('webapp.order.historyAmount')}
        unit={market.quote}
        value={entry.amountText}
        onValue={text => forms.enter('amountText', text)}
      />
      <OrderField
        label={text('exchange.turnover')}
        unit={market.base}
        value={entry.turnoverText}
        onValue={text => forms.enter('turnoverText', text)}
        onBlur={forms.completeTotal}
      />
      {currentAccount ? (
        <Button type="submit" look={side} busy={forms.busy} disabled={!isReady || !account}>
          {text(side === 'buy' ? 'transaction_pay' : 'transaction_sell')}
        </Button>
      ) : (
        <Button look={side} onClick={() => navigate('/accountLogin', { state: '/account' })}>
          {text('webapp.login.click')}
        </Button>
      )}
    </Form>
  )
}
