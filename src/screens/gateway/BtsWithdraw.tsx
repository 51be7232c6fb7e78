import { toChainAmount } from '@domain/money/decimal'
import { AccountSelectInput } from '@domain/paying/AccountSelectInput'
import { AmountField } from '@domain/paying/AmountField'
import { memoIn } from '@domain/paying/memoIn'
import { useAmount } from '@domain/paying/useAmount'
import { useNamedAccount } from '@domain/paying/useNamedAccount'
import { sendTransfer } from '@domain/transactions/sendTransfer'
import { usePaymentTask } from '@domain/transactions/usePaymentTask'
import { Field } from '@ui/fields/Field'
import { openMessage } from '@ui/messages/openMessage'
import { useState } from 'react'
import { useSearchParams } from 'react-router'
import { useText } from './text'
import { type WithdrawalProps, WithdrawForm } from './WithdrawForm'
import { coreCoinRules } from './withdrawalRules'

/** Pays the chain's own coin to another account. A link may fill in `to` and `memo`. */
export function BtsWithdraw({ pair, account, available, onSent }: WithdrawalProps) {
  const text = useText()
  const { asset, balance } = available
  const [link] = useSearchParams()
  const payee = useNamedAccount(link.get('to') ?? '')
  const [memoText, setMemo] = useState(link.get('memo') ?? '')
  const memo = memoIn(memoText)
  const amount = useAmount({ precision: asset.precision, balance, ...coreCoinRules(pair.withdrawMinAmount) })
  const sending = usePaymentTask(async tap => {
    const units = toChainAmount(amount.check() ?? '', asset.precision)
    if (units === undefined) return
    if (payee.account === null) return openMessage(text('gateway.payee_missing'))
    const { outcome } = await sendTransfer({
      from_account: account,
      to_account: (await payee.find()).id,
      amount: units,
      asset: asset.id,
      memo,
      ...tap,
    })
    if (outcome !== 'cancelled') onSent()
  })
  return (
    <WithdrawForm pair={pair} available={available} task={sending}>
      <AccountSelectInput label={text('webapp.wallet.receiptAddress')} value={payee} />
      <AmountField label={text('webapp.wallet.upAmount')} inputMode="numeric" entry={amount} after={asset.symbol} />
      <Field label={text('webapp.wallet.transferMemo')} value={memo} onValue={setMemo} />
    </WithdrawForm>
  )
}
