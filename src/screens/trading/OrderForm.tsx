import { ownsNothing } from '@domain/accounts/holdingsOf'
import { useHoldings } from '@domain/accounts/useHoldings'
import type { Side } from '@domain/market/placing/orderEntry'
import { getAssetName } from '@domain/money/assetName'
import { trimmedNumber } from '@domain/money/formatNumber'
import type { MarketPair } from '@domain/money/market'
import { Button } from '@ui/Button'
import { Form } from '@ui/fields/Form'
import { LoadingMark } from '@ui/LoadingMark'
import type { ReactNode } from 'react'
import { useNavigate } from 'react-router'
import { OrderField } from './OrderField'
import styles from './OrderForm.module.css'
import { useText } from './text'
import type { OrderForms } from './useOrderForms'

interface OrderFormProps {
  market: MarketPair
  side: Side
  forms: OrderForms
  labels: Readonly<Record<'price' | 'amount' | 'turnover' | 'send', string>>
  /** Whether the assets stand behind the values. Otherwise the labels name them. */
  units?: boolean
  /** Content below the balance. */
  estimate?: ReactNode
  /** Content above the button. */
  children?: ReactNode
}

/** Places a limit order. A tap on the balance spends all of it. If the account has no coins, it leads to the deposits. */
export function OrderForm(props: OrderFormProps) {
  const { market, side, forms, labels, units = false, estimate, children } = props
  const text = useText()
  const navigate = useNavigate()
  const { currentAccount, account, entry, soldAsset, balance, isReady, busy } = forms
  const holdings = useHoldings(account)
  const hasNoCoins = holdings && ownsNothing(holdings)
  return (
    <Form className={styles['form'] ?? ''} busy={busy} onSubmit={forms.send}>
      <button
        type="button"
        className={styles['balance']}
        disabled={!account}
        aria-busy={entry.awaitsBalance}
        onClick={hasNoCoins ? () => navigate('/account/recDraw') : forms.spendBalance}
      >
        <span className="words">{text('transaction_currentBalance', { symbol: getAssetName(soldAsset) })}:</span>{' '}
        {trimmedNumber(balance, soldAsset.precision)}
        {hasNoCoins && <span className={styles['deposit']}>{text('webapp.wallet.upCoin')}</span>}
        {entry.awaitsBalance && <LoadingMark />}
      </button>
      {estimate}
      <OrderField
        ref={forms.priceField}
        label={labels.price}
        {...(units && { unit: market.base })}
        value={entry.priceText}
        onValue={text => forms.enter('priceText', text)}
      />
      <OrderField
        label={labels.amount}
        {...(units && { unit: market.quote })}
        value={entry.amountText}
        onValue={text => forms.enter('amountText', text)}
      />
      <OrderField
        label={labels.turnover}
        {...(units && { unit: market.base })}
        value={entry.turnoverText}
        onValue={text => forms.enter('turnoverText', text)}
        onBlur={forms.completeTotal}
      />
      {children}
      {currentAccount ? (
        <Button type="submit" look={side} busy={busy} disabled={!isReady}>
          {labels.send}
        </Button>
      ) : (
        <Button look={side} onClick={() => navigate('/accountLogin', { state: '/account' })}>
          {text('webapp.login.click')}
        </Button>
      )}
    </Form>
  )
}
