import { useText } from '@core/i18n/useText'
import { BalanceComponent } from '@domain/live/BalanceComponent'
import { AccountSelectInput } from '@domain/paying/AccountSelectInput'
import { AmountSelector } from '@domain/paying/AmountSelector'
import { Parties } from '@domain/paying/Parties'
import { useTransferForm } from '@domain/paying/useTransferForm'
import { Field } from '@ui/fields/Field'
import { Form } from '@ui/fields/Form'
import { Submit } from '@ui/fields/Submit'
import { Screen } from '@ui/Screen'
import { useLocation } from 'react-router'
import styles from './Transfer.module.css'

/** A link may fill in the form: `from`, `to`, `amount`, `asset` and `memo`. */
export default function Transfer() {
  const { search } = useLocation()
  // Another link is another payment.
  return <Payment key={search} link={Object.fromEntries(new URLSearchParams(search))} />
}

function Payment({ link }: { link: Record<string, string> }) {
  const text = useText()
  const form = useTransferForm({ prefill: link })
  return (
    <Screen flush>
      <h1 className="for-screen-readers">{text('transfer_title')}</h1>
      <Form className="" busy={form.busy} onSubmit={() => form.send()}>
        <Parties>
          <AccountSelectInput
            value={form.from}
            label={text('transfer_from')}
            placeholder={text('transfer_from_ph')}
            error={form.notYours ? text('account_not_yours') : undefined}
          />
          <AccountSelectInput value={form.to} label={text('transfer_to')} placeholder={text('transfer_to_ph')} />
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
            />
          )}
          <Field
            label={text('transfer_memo')}
            placeholder={text('transfer_memo_ph')}
            value={form.memo}
            onValue={form.setMemo}
          />
          <AmountSelector
            label={text('transfer_chargefee')}
            amount={form.fee}
            asset={form.feeAsset}
            assets={form.feeAssets}
            onAsset={form.setFeeAsset}
          />
          <Submit error={form.error} disabled={!form.request}>
            {text('transfer_send')}
          </Submit>
        </div>
      </Form>
    </Screen>
  )
}
