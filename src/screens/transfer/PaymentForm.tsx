import { useText } from '@core/i18n/useText'
import { NoCoins } from '@domain/accounts/NoCoins'
import { BalanceComponent } from '@domain/live/BalanceComponent'
import { AccountSelectInput } from '@domain/paying/AccountSelectInput'
import { AmountField } from '@domain/paying/AmountField'
import { FeeField } from '@domain/paying/FeeField'
import { Parties } from '@domain/paying/Parties'
import { useAssetChoice } from '@domain/paying/useAssetChoice'
import type { TransferForm } from '@domain/paying/useTransferForm'
import { ButtonLink } from '@ui/ButtonLink'
import { Form } from '@ui/fields/Form'
import { Submit } from '@ui/fields/Submit'
import { Screen } from '@ui/Screen'
import type { ReactNode } from 'react'
import { useLocation } from 'react-router'
import styles from './PaymentForm.module.css'

interface PaymentFormProps {
  form: TransferForm
  /** The user cannot choose another payer, and names the payee first. */
  isPayerFixed?: boolean
  /** Whether the send button is disabled. */
  disabled: boolean
  onSubmit(): void
  /** The field of the memo. */
  children: ReactNode
}

/** A payment from one account to another. */
export function PaymentForm(props: PaymentFormProps) {
  const { form, isPayerFixed = false, disabled, onSubmit, children } = props
  const text = useText()
  const { pathname, search } = useLocation()
  const label = text('transfer_amount')
  const asset = useAssetChoice({ label, asset: form.asset, assets: form.assets, onAsset: form.setAsset })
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
            <NoCoins account={form.from.account?.name} />
          ) : (
            <AmountField
              label={label}
              placeholder={text('transfer_amount_ph')}
              aside={
                form.balance && (
                  <>
                    <span className="words">{text('transfer_balance')}:</span>{' '}
                    <button type="button" onClick={form.fillBalance}>
                      <BalanceComponent balance={form.balance} />
                    </button>
                  </>
                )
              }
              entry={form.amount}
              after={asset}
              error={form.isNoAsset ? text('transfer.no_such_asset', { name: form.asset ?? '' }) : undefined}
            />
          )}
          {children}
          <FeeField form={form} />
          {form.needsLogin ? (
            <ButtonLink look="primary" wide to="/accountLogin" state={pathname + search}>
              {text('webapp.login.click')}
            </ButtonLink>
          ) : (
            <Submit error={form.error} done={form.sent} disabled={disabled}>
              {text('transfer_send')}
            </Submit>
          )}
        </div>
      </Form>
    </Screen>
  )
}
