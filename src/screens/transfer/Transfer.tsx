import { useText } from '@core/i18n/useText'
import { useTransferForm } from '@domain/paying/useTransferForm'
import { Field } from '@ui/fields/Field'
import { useLocation } from 'react-router'
import { PaymentForm } from './PaymentForm'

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
