import { useText } from '@core/i18n/useText'
import { BalanceComponent } from '@domain/live/BalanceComponent'
import { AccountSelectInput } from '@domain/paying/AccountSelectInput'
import { AmountSelector } from '@domain/paying/AmountSelector'
import { Parties } from '@domain/paying/Parties'
import type { TransferForm } from '@domain/paying/useTransferForm'
import { Form } from '@ui/fields/Form'
import { Submit } from '@ui/fields/Submit'
import { Screen } from '@ui/Screen'
import type { ComponentProps, ReactNode } from 'react'
import styles from './PaymentForm.module.css'

interface PaymentFormProps extends Pick<ComponentProps<typeof AmountSelector>, 'maxAmount' | 'onInsufficient'> {
  form: TransferForm
  /** The user cannot choose another payer, and names the payee first. */
  isPayerFixed?: boolean
  /** Send is off. */
  disabled: boolean
  onSubmit(): void
  /** The field of the memo. */
  children: ReactNode
}

/** A payment from one account to another. */
export function PaymentForm(props: PaymentFormProps) {
  const { form, isPayerFixed = false, disabled, onSubmit, children, ...limit } = props
  const text = useText()
  return (
    <Screen flush>
      <h1 className="for-screen-readers">{text('transfer_title')}</h1>
      <Form className="" busy={form.busy} onSubmit={onSubmit}>
        <Parties>
          <AccountSelectInput
            look="party"
            value={form.from}
            label={text('transfer_from')}
            placeholder={text('transfer_from_ph')}
            error={form.notYours ? text('account_not_yours') : undefined}
            disabled={isPayerFixed}
          />
          <AccountSelectInput
            look="party"
            value={form.to}
            label={text('transfer_to')}
            placeholder={text('transfer_to_ph')}
            autoFocus={isPayerFixed}
          />
        </Parties>
        <div className={`form ${styles['payment']}`}>
          {form.hasNoCoins ? (
            <p>{text('account.no_coins')}</p>
          ) : (
            <AmountSelector
              label={text('transfer_amount')}
              placeholder={text('transfer_amount_ph')}
              balance={
                form.balance && (
                  <button type="button" onClick={form.fillBalance}>
                    <BalanceComponent balance={form.balance} />
                  </button>
                )
              }
              amount={form.amount}
              onAmount={form.setAmount}
              asset={form.asset}
              assets={form.assets}
              onAsset={form.setAsset}
              error={form.amountError}
              {...limit}
            />
          )}
          {children}
          <AmountSelector
            label={text('transfer_chargefee')}
            amount={form.fee}
            asset={form.feeAsset}
            assets={form.feeAssets}
            onAsset={form.setFeeAsset}
            hint={form.memo && text('transfer.memo_fee')}
          />
          <Submit error={form.error} done={form.sent} disabled={disabled}>
            {text('transfer_send')}
          </Submit>
        </div>
      </Form>
    </Screen>
  )
}
