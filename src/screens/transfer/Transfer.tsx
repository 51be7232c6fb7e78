import { useText } from '@core/i18n/useText'
import { useStore } from '@core/useStore'
import { useTransferForm } from '@domain/paying/useTransferForm'
import { AccountStore } from '@domain/user/AccountStore'
import { Field } from '@ui/fields/Field'
import { useLocation } from 'react-router'
import { PaymentForm } from './PaymentForm'

/** A link may fill in the form: `from`, `to`, `amount`, `asset` and `memo`. */
export default function Transfer() {
  const { search } = useLocation()
  const account = useStore(AccountStore, state => state.currentAccount)
  // Another link or user is another payment.
  return <Payment key={`${account} ${search}`} link={Object.fromEntries(new URLSearchParams(search))} />
}

function Payment({ link }: { link: Record<string, string> }) {
  const text = useText()
  const form = useTransferForm({ prefill: link })
  return (
    <PaymentForm form={form} disabled={!form.isReady} onSubmit={() => form.send()}>
      <Field
        label={text('transfer_memo')}
        placeholder={text('transfer_memo_ph')}
        value={form.memo}
        onValue={form.setMemo}
      />
    </PaymentForm>
  )
}
