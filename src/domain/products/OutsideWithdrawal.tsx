import type { Query } from '@core/http'
import { flash } from '@core/i18n/texts/flash'
import { textsOf } from '@core/i18n/textsOf'
import { CoinHead } from '@domain/live/CoinHead'
import { coinAmount, formatCommaAmount } from '@domain/money/amountText'
import { type GatewayFee, gatewayFeeText } from '@domain/money/gatewayFee'
import { plainNumber } from '@domain/money/plainNumber'
import { AddressField } from '@domain/paying/AddressField'
import { AmountField } from '@domain/paying/AmountField'
import { addressError } from '@domain/paying/addressError'
import { useAmount } from '@domain/paying/useAmount'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { readNow } from '@domain/services/requests/readNow'
import { useFinalWrite } from '@domain/services/requests/useFinalWrite'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { withdrawalText } from '@domain/transactions/paymentText'
import { requireTerms, withdrawalTerms } from '@domain/transactions/requireTerms'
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

/** What the service says about withdrawals from a wallet. */
export interface OutsideTerms extends GatewayFee {
  readonly withdrawMinAmount: string | null
}

interface OutsideWithdrawalProps {
  endpoint: Endpoint<unknown>
  terms: {
    readonly endpoint: Endpoint<OutsideTerms>
    readonly query?: Query
    /** Shown until the service has answered. */
    readonly atFirst: OutsideTerms
  }
  /** Name of the coin. */
  unit: string
  /** Undefined while it is loading, null if it could not be read. */
  balance: string | number | null | undefined
  /** `minimum`: the smallest withdrawal, as text. */
  explanation(minimum: string): ReactNode
  /** Address of the wallet. It opens once the service has accepted the withdrawal, if the user is still here. */
  wallet: string
  /** Time in ms between that answer and the opening of the wallet. */
  restMs?: number
}

/** Pays from a product wallet to an address outside the chain, after a question. */
export function OutsideWithdrawal(props: OutsideWithdrawalProps) {
  const { endpoint, terms, unit, balance, explanation, wallet, restMs = 0 } = props
  const text = useText()
  const { data: shown = terms.atFirst } = useServiceRead(terms.endpoint, terms.query)
  const fee = gatewayFeeText(shown, unit)
  const amount = useAmount({ balance, rules: outsideRules(shown.withdrawMinAmount ?? 0) })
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
    const { amount: paid = '0' } = amount
    const sum = coinAmount(paid, unit)
    const outcome = await withdrawal.send(
      { amount: paid, address, token: 'token' },
      {
        async beforeSending() {
          const current = await readNow(terms.endpoint, terms.query)
          requireTerms(withdrawalTerms(paid, shown, unit), withdrawalTerms(paid, current, unit))
        },
        moves: `${sum} → ${address}`,
      },
    )
    if (outcome.kind === 'done') NotificationActions.success(withdrawalText(sum, address))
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
        <div className="notes">{explanation(plainNumber(shown.withdrawMinAmount))}</div>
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
