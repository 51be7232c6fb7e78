import { apiConfig } from '@core/config'
import { formatCommaAmount } from '@domain/money/amountText'
import { replaceName } from '@domain/money/assetName'
import { toChainAmount } from '@domain/money/decimal'
import { gatewayFeeText } from '@domain/money/gatewayFee'
import { AddressField } from '@domain/paying/AddressField'
import { AmountField } from '@domain/paying/AmountField'
import { useAmount } from '@domain/paying/useAmount'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { useCodeStep } from '@domain/services/verification/useCodeStep'
import { WithdrawCertification } from '@domain/services/verification/WithdrawCertification'
import { usePaymentTask } from '@domain/transactions/usePaymentTask'
import { Digits } from '@ui/Digits'
import { openMessage } from '@ui/messages/openMessage'
import { Screen } from '@ui/Screen'
import { useState } from 'react'
import * as v from 'valibot'
import { askGateway } from './askGateway'
import styles from './GatewayWithdraw.module.css'
import { useText } from './text'
import { useAddressCheck } from './useAddressCheck'
import { type WithdrawalProps, WithdrawForm } from './WithdrawForm'
import { coinRules } from './withdrawalRules'
import { withdrawCoin } from './withdrawCoin'

const addressValidator: Endpoint<boolean> = { path: apiConfig.ADDRESSVALID, data: v.boolean() }

async function askValidity(address: string, tradePairId: string): Promise<boolean | null> {
  return (await askGateway(addressValidator, { address, tradePairId })) ?? null
}

/** Pays a coin of the gateway out to an address outside the chain. */
export function GatewayWithdraw({ pair, account, available, notice, lastResult, onSent }: WithdrawalProps) {
  const text = useText()
  const { asset, balance } = available
  const [address, setAddress] = useState('')
  const { valid, check } = useAddressCheck(address, String(pair.tradePairId), askValidity)
  const amount = useAmount({ precision: asset.precision, balance, ...coinRules(pair.withdrawMinAmount) })
  const { codeStep, verify } = useCodeStep()
  const withdrawing = usePaymentTask(async tap => {
    const units = toChainAmount(amount.check() ?? '', asset.precision)
    const isAccepted = await check()
    if (isAccepted === false) openMessage(text('webapp.home.newComer.fundDeposit4'))
    if (units === undefined || !isAccepted) return
    const withdrawal = { account, asset, address, amount: units, shownFee: pair }
    const askMemo = async (memo: string) => (await verify({ scene: '03', withdrawAddress: () => memo }))?.data
    const { outcome, result } = await withdrawCoin(withdrawal, askMemo, tap)
    if (outcome !== 'cancelled') onSent(result)
  })

  const { name: coin } = replaceName(asset.symbol)
  const fee = gatewayFeeText(pair)
  if (codeStep) {
    return (
      <Screen>
        <dl className={styles['payment']}>
          <div className="row">
            <dt>{text('webapp.wallet.upAmount')}</dt>
            <dd className="amount">
              {formatCommaAmount(amount.amount ?? '')} {coin}
            </dd>
          </div>
          <div className="row">
            <dt>{text('webapp.wallet.address')}</dt>
            <dd className={styles['address']}>{address}</dd>
          </div>
        </dl>
        <h2 className={`heading ${styles['check']}`}>{text('webapp.certification.title')}</h2>
        <WithdrawCertification {...codeStep} />
      </Screen>
    )
  }
  return (
    <WithdrawForm pair={pair} available={available} lastResult={lastResult} task={withdrawing}>
      {notice}
      <AddressField
        label={text('webapp.wallet.address')}
        value={address}
        onValue={setAddress}
        onBlur={check}
        error={valid === false ? text('webapp.wallet.tips1') : undefined}
      />
      <AmountField label={text('webapp.wallet.upAmount')} entry={amount} after={coin} />
      {fee && (
        <dl>
          <div className="row">
            <dt>{text('webapp.wallet.gateFee')}</dt>
            <dd className="amount">
              <Digits>{fee}</Digits>
            </dd>
          </div>
        </dl>
      )}
    </WithdrawForm>
  )
}
