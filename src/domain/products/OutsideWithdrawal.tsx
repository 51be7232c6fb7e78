import { flash } from '@core/i18n/texts/flash'
import { textsOf } from '@core/i18n/textsOf'
import { CoinHead } from '@domain/live/CoinHead'
import { plainNumber } from '@domain/money/plainNumber'
import { readAmount } from '@domain/money/readAmount'
import { shownAmount } from '@domain/paying/amountField'
import { useAmountEdits } from '@domain/paying/useAmountEdits'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { useServiceWrite } from '@domain/services/requests/useServiceWrite'
import { AlertDialog } from '@ui/dialogs/AlertDialog'
import { Field } from '@ui/fields/Field'
import { Form } from '@ui/fields/Form'
import { LongField } from '@ui/fields/LongField'
import { Submit } from '@ui/fields/Submit'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { Screen } from '@ui/Screen'
import { type ReactNode, useState } from 'react'
import styles from './OutsideWithdrawal.module.css'
import { outsideRefusal } from './outsideRefusal'

const { useText } = textsOf(flash)

interface OutsideWithdrawalProps {
  endpoint: Endpoint<unknown>
  /** Name of the coin. */
  unit: string
  /** Undefined while it is loading, null if it could not be read. */
  balance: string | number | null | undefined
  least: string | number
  /** With its unit or "%". Undefined if the service does not say it. */
  fee: string | undefined
  explanation: ReactNode
  /** Called when the service has accepted the withdrawal. The form stays busy. */
  onDone(): void
}

/** Pays from a product wallet to an address outside the chain, after a question. */
export function OutsideWithdrawal(props: OutsideWithdrawalProps) {
  const { endpoint, unit, balance, least, fee, explanation, onDone } = props
  const text = useText()
  const [amount, setAmount] = useState('')
  const [address, setAddress] = useState('')
  const [refusal, setRefusal] = useState<ReturnType<typeof outsideRefusal>>()
  const [step, setStep] = useState<'asking' | 'done'>()
  const withdrawal = useServiceWrite(endpoint)
  const edits = useAmountEdits(amount, typed => {
    setRefusal(undefined)
    setAmount(typed)
  })

  const ask = () => {
    const found = outsideRefusal(amount, address, { balance: balance ?? undefined, least })
    setRefusal(found)
    if (!found) setStep('asking')
  }
  const send = async () => {
    setStep(undefined)
    const outcome = await withdrawal.send({ amount: readAmount(amount), address, token: 'token' })
    if (outcome.kind !== 'done') return
    NotificationActions.success(text('webapp.account.flash.success'))
    setStep('done')
    onDone()
  }
  const errorOf = (field: 'amount' | 'address') => {
    if (refusal?.field !== field) return undefined
    return refusal.key === 'webapp.account.flash.error1' ? text(refusal.key) + plainNumber(least) : text(refusal.key)
  }
  const feeRow = fee && (
    <div className="row">
      <dt>{text('webapp.account.flash.handlingFee')}</dt>
      <dd className="amount">{fee}</dd>
    </div>
  )

  return (
    <Screen flush>
      <CoinHead symbol={unit} balance={balance === undefined ? undefined : plainNumber(balance)} />
      <Form className={`form ${styles['fields']}`} busy={withdrawal.busy || step === 'done'} onSubmit={ask}>
        <LongField
          label={text('webapp.account.flash.to')}
          value={address}
          onValue={typed => {
            setRefusal(undefined)
            setAddress(typed.replace(/[\r\n]/g, ''))
          }}
          error={errorOf('address')}
        />
        <Field
          label={text('webapp.account.flash.widthDrawAmount')}
          placeholder="0.000000"
          look="money"
          value={shownAmount(amount)}
          {...edits}
          after={unit}
          error={errorOf('amount')}
        />
        {feeRow && <dl>{feeRow}</dl>}
        <Submit>{text('webapp.account.flash.withdraw')}</Submit>
        <div className="notes">{explanation}</div>
      </Form>
      <AlertDialog
        open={step === 'asking'}
        title={text('webapp.account.flash.title')}
        action={[
          { label: text('webapp.account.flash.confirm'), run: send },
          { label: text('webapp.account.flash.cancel'), run: () => setStep(undefined) },
        ]}
      >
        <dl>
          <div className="row">
            <dt>{text('webapp.account.flash.jin_e')}</dt>
            <dd className="amount">
              {shownAmount(amount)} {unit}
            </dd>
          </div>
          <div className="row">
            <dt>{text('webapp.account.flash.address')}</dt>
            <dd className={styles['address']}>{address}</dd>
          </div>
          {feeRow}
        </dl>
      </AlertDialog>
    </Screen>
  )
}
