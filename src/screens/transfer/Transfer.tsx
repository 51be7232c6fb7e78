import { useText } from '@core/i18n/useText'
import { useStore } from '@core/useStore'
import { useTransferForm } from '@domain/paying/useTransferForm'
import { AccountStore } from '@domain/user/AccountStore'
import { Field } from '@ui/fields/Field'
import { useLocation } from 'react-router'
import { PaymentForm } from './PaymentForm'

/** A link may fill in the form: `from`, `to`, `amount`, `asset` and `memo`. */
export default function Transfer() {
  const { key, search } = useLocation()
  const account = useStore(AccountStore, state => state.currentAccount)
  // Each opening of a link begins a new payment, and so does a change of the user.
  return <Payment key={`${account} ${key}`} link={Object.fromEntries(new URLSearchParams(search))} />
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
