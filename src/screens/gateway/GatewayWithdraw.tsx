import { apiConfig } from '@core/config'
import { anAmount, atLeast, enteredAmount, firstRefusal, withinBalance } from '@domain/money/amountRules'
import { replaceName } from '@domain/money/assetName'
import { toChainAmount } from '@domain/money/decimal'
import { gateFeeText } from '@domain/money/percentText'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { WithdrawCertification } from '@domain/services/verification/WithdrawCertification'
import type { GatewayTradePair } from '@domain/services/ZorbDexMethod'
import { Empty } from '@ui/Empty'
import { Field } from '@ui/fields/Field'
import { Form } from '@ui/fields/Form'
import { LongField } from '@ui/fields/LongField'
import { Submit } from '@ui/fields/Submit'
import { Loading } from '@ui/Loading'
import { notifyError } from '@ui/messages/notifyError'
import { openMessage } from '@ui/messages/openMessage'
import { Screen } from '@ui/Screen'
import { useTask } from '@ui/useTask'
import { useState } from 'react'
import * as v from 'valibot'
import { AvailableHead } from './AvailableHead'
import { askGateway } from './askGateway'
import styles from './GatewayWithdraw.module.css'
import { useText } from './text'
import { useAddressCheck } from './useAddressCheck'
import { type Available, useAvailable } from './useAvailable'
import { useMemoStep } from './useMemoStep'
import { WithdrawNotes } from './WithdrawNotes'
import { withdrawCoin } from './withdrawCoin'

const addressValidator: Endpoint<boolean> = { path: apiConfig.ADDRESSVALID, data: v.boolean() }

async function askValidity(address: string, tradePairId: string): Promise<boolean | null> {
  try {
    return (await askGateway(addressValidator, { address, tradePairId })) ?? null
  } catch (error) {
    notifyError(error)
    return null
  }
}

interface GatewayWithdrawProps {
  pair: GatewayTradePair
  account: string
}

/** Pays a coin of the gateway out to an address outside the chain. */
export function GatewayWithdraw({ pair, account }: GatewayWithdrawProps) {
  const text = useText()
  const symbol = pair.coinType.toUpperCase()
  const available = useAvailable(account, symbol)
  /** Each one has a form of its own: nothing of it is left for the next. */
  const [withdrawal, setWithdrawal] = useState(1)
  if (available === undefined) return <Loading />
  if (!available) return <Empty tile="bad">{text('transfer.no_such_asset', { name: symbol })}</Empty>
  return (
    <WithdrawForm
      key={withdrawal}
      pair={pair}
      account={account}
      available={available}
      onSent={() => setWithdrawal(withdrawal + 1)}
    />
  )
}

interface WithdrawFormProps extends GatewayWithdrawProps {
  available: Available
  onSent(): void
}

function WithdrawForm({ pair, account, available, onSent }: WithdrawFormProps) {
  const text = useText()
  const { asset, balance } = available
  const [address, setAddress] = useState('')
  const [amount, setAmount] = useState('')
  const [amountError, setAmountError] = useState<string>()
  const { valid, check } = useAddressCheck(address, String(pair.tradePairId), askValidity)
  const { step, askMemo } = useMemoStep()

  const isNumber = anAmount(text('webapp.home.newComer.fundDeposit5'))
  const isCovered = withinBalance(text('webapp.home.newComer.fundDeposit1'))
  const isEnough = atLeast(pair.withdrawMinAmount, text('webapp.home.newComer.fundDeposit2'))
  const enter = (typed: string) => ({ amount: enteredAmount(typed, asset.precision), balance })

  const leaveAmount = () => {
    const entered = enter(amount || '0')
    const excess = isCovered(entered)
    if (excess) {
      setAmount('')
      openMessage(excess)
    }
    setAmountError(excess ?? firstRefusal([isNumber, isEnough], entered))
  }

  const withdrawing = useTask(async () => {
    const isAccepted = await check()
    if (isAccepted === null) return
    const units = toChainAmount(amount, asset.precision)
    const refusal = isAccepted
      ? firstRefusal([isNumber, isCovered, isEnough], enter(amount))
      : text('webapp.home.newComer.fundDeposit4')
    if (refusal || !units) {
      openMessage(refusal ?? text('webapp.home.newComer.fundDeposit5'))
      return
    }
    const outcome = await withdrawCoin({ account, asset, address, amount: units }, askMemo)
    if (outcome !== 'cancelled') onSent()
  })

  if (step) {
    return (
      <Screen className="form">
        <WithdrawCertification scene="03" withdrawAddress={() => step.text} onSubmit={step.answer} />
        <button type="button" className={`text-button ${styles['back']}`} onClick={() => step.answer()}>
          {text('webapp.certification.return')}
        </button>
      </Screen>
    )
  }
  return (
    <Screen flush>
      <AvailableHead {...available} />
      <Form className={`form ${styles['fields']}`} busy={withdrawing.busy} onSubmit={withdrawing.run}>
        <LongField
          label={text('webapp.wallet.address')}
          value={address}
          onValue={typed => {
            withdrawing.clear()
            setAddress(typed.replace(/[\r\n]/g, ''))
          }}
          onBlur={check}
          error={valid === false ? text('webapp.wallet.tips1') : undefined}
        />
        <Field
          label={text('webapp.wallet.upAmount')}
          look="money"
          after={replaceName(asset.symbol).name}
          value={amount}
          onValue={typed => {
            withdrawing.clear()
            setAmountError(undefined)
            setAmount(typed)
          }}
          onBlur={leaveAmount}
          error={amountError}
        />
        <dl>
          <div className="row">
            <dt>{text('webapp.wallet.gateFee')}</dt>
            <dd className="amount">{gateFeeText(pair.gateFeeType, pair.gateFee)}</dd>
          </div>
        </dl>
        <Submit error={withdrawing.error}>{text('webapp.wallet.confirm')}</Submit>
        <WithdrawNotes pair={pair} />
      </Form>
    </Screen>
  )
}
