import { flash } from '@core/i18n/texts/flash'
import { textsOf } from '@core/i18n/textsOf'
import { CoinHead } from '@domain/live/CoinHead'
import { coinAmount, formatCommaAmount } from '@domain/money/amountText'
import { plainNumber } from '@domain/money/plainNumber'
import { AddressField } from '@domain/paying/AddressField'
import { AmountField } from '@domain/paying/AmountField'
import { addressError } from '@domain/paying/addressError'
import { useAmount } from '@domain/paying/useAmount'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { useFinalWrite } from '@domain/services/requests/useFinalWrite'
import { Digits } from '@ui/Digits'
import { AlertDialog } from '@ui/dialogs/AlertDialog'
import { Form } from '@ui/fields/Form'
import { Submit } from '@ui/fields/Submit'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { Screen } from '@ui/Screen'
import { type ReactNode, useState } from 'react'
import styles from './OutsideWithdrawal.module.css'
import { outsideRules } from './outsideRules'

const { useText } = textsOf(flash)

interface OutsideWithdrawalProps {
  endpoint: Endpoint<unknown>
  /** Name of the coin. */
  unit: string
  /** Undefined while it is loading, null if it could not be read. */
  balance: string | number | null | undefined
  minimum: string | number
  /** Fee with its unit or "%". Undefined if the service does not say it. */
  fee: string | undefined
  explanation: ReactNode
  /** Address of the wallet. It opens once the service has accepted the withdrawal, if the user is still here. */
  wallet: string
  /** Time in ms between that answer and the opening of the wallet. */
  restMs?: number
}

/** Pays from a product wallet to an address outside the chain, after a question. */
export function OutsideWithdrawal(props: OutsideWithdrawalProps) {
  const { endpoint, unit, balance, minimum, fee, explanation, wallet, restMs = 0 } = props
  const text = useText()
  const amount = useAmount({ balance, rules: outsideRules(minimum) })
  const [address, setAddress] = useState('')
  const [isAddressMissing, setAddressMissing] = useState(false)
  const [isAsking, setAsking] = useState(false)
  const withdrawal = useFinalWrite(endpoint, { next: wallet, answerMs: restMs })

  const ask = () => {
    const paid = amount.check()
    // A number that is too small or too large is mended first.
    if (paid === undefined && amount.amount !== undefined) return
    setAddressMissing(!address)
    if (paid !== undefined && address && !addressError(address)) setAsking(true)
  }
  const send = async () => {
    setAsking(false)
    const outcome = await withdrawal.send({ amount: amount.amount, address, token: 'token' })
    if (outcome.kind !== 'done') return
    const detail = `${coinAmount(amount.amount ?? null, unit)}\n${address}`
    NotificationActions.success({ message: text('webapp.account.flash.success'), detail })
  }
  const feeRow = fee && (
    <div className="row">
      <dt>{text('webapp.account.flash.handlingFee')}</dt>
      <dd className="amount">
        <Digits>{fee}</Digits>
      </dd>
    </div>
  )

  return (
    <Screen flush>
      <CoinHead symbol={unit} balance={balance === undefined ? undefined : plainNumber(balance)} />
      <Form className={`form ${styles['fields']}`} busy={withdrawal.busy} onSubmit={ask}>
        <AddressField
          label={text('webapp.account.flash.to')}
          value={address}
          onValue={typed => {
            setAddressMissing(false)
            setAddress(typed)
          }}
          error={isAddressMissing ? text('webapp.account.flash.error2') : undefined}
        />
        <AmountField
          label={text('webapp.account.flash.widthDrawAmount')}
          placeholder="0.000000"
          entry={amount}
          after={unit}
        />
        {feeRow && <dl>{feeRow}</dl>}
        <Submit>{text('webapp.account.flash.withdraw')}</Submit>
        <div className="notes">{explanation}</div>
      </Form>
      <AlertDialog
        open={isAsking}
        title={text('webapp.account.flash.title')}
        action={[
          { label: text('webapp.account.flash.confirm'), run: send },
          { label: text('webapp.account.flash.cancel'), run: () => setAsking(false) },
        ]}
      >
        <dl>
          <div className="row">
            <dt>{text('webapp.account.flash.jin_e')}</dt>
            <dd className="amount">
              {formatCommaAmount(amount.amount ?? '')} {unit}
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
