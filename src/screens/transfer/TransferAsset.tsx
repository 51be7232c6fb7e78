import { gateway } from '@core/i18n/texts/gateway'
import { textsOf } from '@core/i18n/textsOf'
import { isBalance } from '@domain/live/isBalance'
import { useAsset, useChainObject } from '@domain/live/useChainObject'
import { useTransferForm } from '@domain/paying/useTransferForm'
import { LongField } from '@ui/fields/LongField'
import { Loading } from '@ui/Loading'
import { openMessage } from '@ui/messages/openMessage'
import { Navigate, useLocation, useParams } from 'react-router'
import { PaymentForm } from './PaymentForm'

const { useText } = textsOf(gateway)

/** Sends the asset of one balance. A link may also fill in the form: `from`, `to`, `amount` and `memo`. */
export default function TransferAsset() {
  const { transferID } = useParams()
  const { key, search } = useLocation()
  const balance = useChainObject(transferID)
  if (balance === undefined) return <Loading />
  if (!balance || !isBalance(balance)) return <Navigate key={key} to="/financial" replace />
  const link = Object.fromEntries(new URLSearchParams(search))
  return <Payment key={key} asset={balance.asset_type} link={link} />
}

function Payment({ asset: id, link }: { asset: string; link: Record<string, string> }) {
  const text = useText()
  const form = useTransferForm({ prefill: link, asset: id })
  const asset = useAsset(id)
  const submit = () => {
    if (form.amount.check() === undefined) return
    if (form.to.account === null) openMessage(text('gateway.payee_missing'))
    else form.send()
  }
  return (
    <PaymentForm form={form} isPayerFixed disabled={!form.from.account || form.notYours || !asset} onSubmit={submit}>
      <LongField prose label={text('transfer_memo')} value={form.memo} onValue={form.setMemo} spellCheck />
    </PaymentForm>
  )
}
