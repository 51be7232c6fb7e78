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
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { readNow } from '@domain/services/requests/readNow'
import { useFinalWrite } from '@domain/services/requests/useFinalWrite'
import { type ServiceRead, useServiceRead } from '@domain/services/requests/useServiceRead'
import { withdrawalText } from '@domain/transactions/paymentText'
import { requireTerms, withdrawalTerms } from '@domain/transactions/requireTerms'
import { Digits } from '@ui/Digits'
import { AlertDialog } from '@ui/dialogs/AlertDialog'
import { Form } from '@ui/fields/Form'
import { Submit } from '@ui/fields/Submit'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { Screen } from '@ui/Screen'
import { TextLoading } from '@ui/TextLoading'
import { type ReactNode, useState } from 'react'
import { Outdated } from './Outdated'
import styles from './OutsideWithdrawal.module.css'
import { outsideRules } from './outsideRules'

const { useText } = textsOf(flash)

/** What the service says about withdrawals from a wallet. */
export interface OutsideTerms extends GatewayFee {
  readonly withdrawMinAmount: string | null
}

interface OutsideWithdrawalProps {
  endpoint: Endpoint<unknown>
  terms: { readonly endpoint: Endpoint<OutsideTerms>; readonly query?: Query }
  /** Name of the coin. */
  unit: string
  /** Undefined while it is loading, null if it could not be read. */
  balance: string | number | null | undefined
  /** The read that has returned `balance`. */
  read: ServiceRead<unknown>
  /** `minimum`: the smallest withdrawal, as text. */
  explanation(minimum: string): ReactNode
  /** Address of the wallet. It opens once the service has accepted the withdrawal, if the user is still here. */
  wallet: string
  /** Time in ms between that answer and the opening of the wallet. */
  restMs?: number
}

/** Pays from a product wallet to an address outside the chain, after a question. */
export function OutsideWithdrawal(props: OutsideWithdrawalProps) {
  const { endpoint, terms, unit, balance, read, explanation, wallet, restMs = 0 } = props
  const text = useText()
  const { data, loading, outcome, reload } = useServiceRead(terms.endpoint, terms.query)
  /** The terms that the open question shows. A newer reply does not change them. */
  const [asked, setAsked] = useState<OutsideTerms>()
  const shown = asked ?? data
  const minimum = shown?.withdrawMinAmount ?? null
  const fee = shown && gatewayFeeText(shown, unit)
  const amount = useAmount({ balance, rules: outsideRules(minimum) })
  const [address, setAddress] = useState('')
  const [isAddressMissing, setAddressMissing] = useState(false)
  const [isSubmitted, setSubmitted] = useState(false)
  const withdrawal = useFinalWrite(endpoint, { next: wallet, answerMs: restMs })

  const ask = () => {
    const paid = amount.check()
    // A number that is too small or too large is mended first.
    if (paid === undefined && amount.amount !== undefined) return
    setAddressMissing(!address)
    if (paid !== undefined && address && !addressError(address)) setAsked(shown)
  }
  // A tap waits for the terms.
  if (isSubmitted && !loading) {
    setSubmitted(false)
    if (data) ask()
  }
  const send = async (agreed: OutsideTerms) => {
    setAsked(undefined)
    const { amount: paid = '0' } = amount
    const sum = coinAmount(paid, unit)
    const outcome = await withdrawal.send(
      { amount: paid, address, token: 'token' },
      {
        async beforeSending() {
          const current = await readNow(terms.endpoint, terms.query)
          requireTerms(withdrawalTerms(paid, agreed, unit), withdrawalTerms(paid, current, unit))
        },
        moves: `${sum} → ${address}`,
      },
    )
    if (outcome.kind === 'done') NotificationActions.success(withdrawalText(sum, address))
  }
  const feeRow = (fee || loading) && (
    <div className="row">
      <dt>{text('webapp.account.flash.handlingFee')}</dt>
      <dd className="amount">{fee ? <Digits>{fee}</Digits> : <TextLoading />}</dd>
    </div>
  )

  if (!data && !loading) return <ReadAgain {...{ outcome, reload }} />
  return (
    <Screen flush>
      <CoinHead symbol={unit} balance={balance === undefined ? undefined : plainNumber(balance)} />
      <Form
        className={`form ${styles['fields']}`}
        busy={withdrawal.busy || isSubmitted}
        // What is missing needs no terms.
        onSubmit={() => (address && amount.text ? setSubmitted(true) : ask())}
      >
        <Outdated {...read} />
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
        <div className="notes">{explanation(plainNumber(minimum))}</div>
      </Form>
      <AlertDialog
        open={asked !== undefined}
        title={text('webapp.account.flash.title')}
        action={[
          { label: text('webapp.account.flash.confirm'), run: () => asked && send(asked) },
          { label: text('webapp.account.flash.cancel'), run: () => setAsked(undefined) },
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
