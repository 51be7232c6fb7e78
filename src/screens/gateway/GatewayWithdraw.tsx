import { apiConfig } from '@core/config'
import { isDecimalAmount } from '@domain/money/amountText'
import { replaceName } from '@domain/money/assetName'
import { gateFeeText } from '@domain/money/percentText'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { WithdrawCertification } from '@domain/services/verification/WithdrawCertification'
import { Field } from '@ui/fields/Field'
import { LongField } from '@ui/fields/LongField'
import { openMessage } from '@ui/messages/openMessage'
import { Screen } from '@ui/Screen'
import { useTask } from '@ui/useTask'
import { useUnmountSignal } from '@ui/useUnmountSignal'
import { useState } from 'react'
import * as v from 'valibot'
import { askGateway } from './askGateway'
import styles from './GatewayWithdraw.module.css'
import { useText } from './text'
import { useAddressCheck } from './useAddressCheck'
import { useMemoStep } from './useMemoStep'
import { useWithdrawAmount } from './useWithdrawAmount'
import { type WithdrawalProps, WithdrawForm } from './WithdrawForm'
import { withdrawCoin } from './withdrawCoin'

const addressValidator: Endpoint<boolean> = { path: apiConfig.ADDRESSVALID, data: v.boolean() }

async function askValidity(address: string, tradePairId: string): Promise<boolean | null> {
  return (await askGateway(addressValidator, { address, tradePairId })) ?? null
}

/** Pays a coin of the gateway out to an address outside the chain. */
export function GatewayWithdraw({ pair, account, available, onSent }: WithdrawalProps) {
  const text = useText()
  const { asset } = available
  const [address, setAddress] = useState('')
  const { valid, check } = useAddressCheck(address, String(pair.tradePairId), askValidity)
  const amount = useWithdrawAmount(available, {
    isAmount: isDecimalAmount,
    least: pair.withdrawMinAmount,
    refusals: {
      noAmount: text('webapp.home.newComer.fundDeposit5'),
      tooMuch: text('webapp.home.newComer.fundDeposit1'),
      tooLittle: text('webapp.home.newComer.fundDeposit2'),
    },
  })
  const { step, askMemo } = useMemoStep()
  const unmountSignal = useUnmountSignal()
  const withdrawing = useTask(async () => {
    const signal = unmountSignal()
    const isAccepted = await check()
    if (isAccepted === null) return
    if (!isAccepted) return openMessage(text('webapp.home.newComer.fundDeposit4'))
    const units = amount.read()
    if (typeof units === 'string') return openMessage(units)
    const outcome = await withdrawCoin({ account, asset, address, amount: units }, askMemo, signal)
    if (outcome !== 'cancelled') onSent()
  })

  if (step) {
    return (
      <Screen>
        <h2 className="heading">{text('webapp.certification.title')}</h2>
        <WithdrawCertification scene="03" withdrawAddress={() => step.text} onSubmit={step.answer} />
        <button type="button" className={`text-button ${styles['back']}`} onClick={() => step.answer()}>
          {text('webapp.certification.return')}
        </button>
      </Screen>
    )
  }
  return (
    <WithdrawForm pair={pair} available={available} task={withdrawing}>
      <LongField
        label={text('webapp.wallet.address')}
        autoCapitalize="none"
        value={address}
        onValue={typed => setAddress(typed.replace(/[\r\n]/g, ''))}
        onBlur={check}
        error={valid === false ? text('webapp.wallet.tips1') : undefined}
      />
      <Field
        label={text('webapp.wallet.upAmount')}
        look="money"
        after={replaceName(asset.symbol).name}
        {...amount.field}
      />
      {pair.gateFee !== null && (
        <dl>
          <div className="row">
            <dt>{text('webapp.wallet.gateFee')}</dt>
            <dd className="amount">{gateFeeText(pair.gateFeeType, pair.gateFee)}</dd>
          </div>
        </dl>
      )}
    </WithdrawForm>
  )
}
