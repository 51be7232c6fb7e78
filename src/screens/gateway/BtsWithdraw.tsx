import { isWholeAmount } from '@domain/money/amountText'
import { AccountSelectInput } from '@domain/paying/AccountSelectInput'
import { useNamedAccount } from '@domain/paying/useNamedAccount'
import { sendTransfer } from '@domain/transactions/sendTransfer'
import { Field } from '@ui/fields/Field'
import { openMessage } from '@ui/messages/openMessage'
import { useTask } from '@ui/useTask'
import { useState } from 'react'
import { useSearchParams } from 'react-router'
import { useText } from './text'
import { useWithdrawAmount } from './useWithdrawAmount'
import { type WithdrawalProps, WithdrawForm } from './WithdrawForm'

/** Pays the chain's own coin to another account. A link may fill in `to` and `memo`. */
export function BtsWithdraw({ pair, account, available, onSent }: WithdrawalProps) {
  const text = useText()
  const [link] = useSearchParams()
  const payee = useNamedAccount(link.get('to') ?? '')
  const [memo, setMemo] = useState(link.get('memo') ?? '')
  const amount = useWithdrawAmount(available, {
    isAmount: isWholeAmount,
    least: pair.withdrawMinAmount,
    refusals: {
      noAmount: text('webapp.wallet.tips2'),
      tooMuch: text('webapp.wallet.tips3'),
      tooLittle: text('webapp.wallet.tips4'),
    },
  })
  const sending = useTask(async () => {
    const units = amount.read()
    if (typeof units === 'string') return openMessage(units)
    if (!payee.account) return openMessage(text('gateway.payee_missing'))
    const outcome = await sendTransfer({
      from_account: account,
      to_account: payee.account.id,
      amount: units,
      asset: available.asset.id,
      memo,
    })
    if (outcome !== 'cancelled') onSent()
  })
  return (
    <WithdrawForm pair={pair} available={available} task={sending}>
      <AccountSelectInput label={text('webapp.wallet.receiptAddress')} value={payee} />
      <Field
        label={text('webapp.wallet.upAmount')}
        look="money"
        inputMode="numeric"
        after={available.asset.symbol}
        {...amount.field}
      />
      <Field label={text('webapp.wallet.transferMemo')} value={memo} onValue={setMemo} />
    </WithdrawForm>
  )
}
