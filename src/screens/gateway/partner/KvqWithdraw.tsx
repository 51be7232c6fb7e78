import { queryClient } from '@core/queryClient'
import { UserError } from '@core/UserError'
import { AssetName } from '@domain/live/AssetName'
import { anAmount, atLeast, enteredAmount, firstRefusal, withinBalance } from '@domain/money/amountRules'
import { formatCommaAmount } from '@domain/money/amountText'
import { toChainAmount } from '@domain/money/decimal'
import { useTransferForm } from '@domain/paying/useTransferForm'
import { useQuery } from '@tanstack/react-query'
import { Empty } from '@ui/Empty'
import { Field } from '@ui/fields/Field'
import { Form } from '@ui/fields/Form'
import { LongField } from '@ui/fields/LongField'
import { Submit } from '@ui/fields/Submit'
import { Loading } from '@ui/Loading'
import { openMessage } from '@ui/messages/openMessage'
import { useTask } from '@ui/useTask'
import { useUnmountSignal } from '@ui/useUnmountSignal'
import Big from 'big.js'
import { useState } from 'react'
import { useText } from '../text'
import { useAddressCheck } from '../useAddressCheck'
import { type Available, useAvailable } from '../useAvailable'
import { CoinChoice } from './CoinChoice'
import styles from './Kvq.module.css'
import { partnerFee } from './partnerFee'
import { type KvqCoin, type PartnerRateEntry, partnerGateway } from './partnerGateway'
import { ratesQuery } from './ratesQuery'
import { withdrawKvq } from './withdrawKvq'

const KVQ = 'KVQ'

/** Turns KVQ of the account into a coin outside the chain. */
export function KvqWithdraw({ account }: { account: string }) {
  const text = useText()
  const available = useAvailable(account, KVQ)
  if (available === undefined) return <Loading />
  if (!available) {
    return (
      <Empty tile="bad">
        <p>{text('transfer.no_such_asset', { name: KVQ })}</p>
      </Empty>
    )
  }
  return <KvqForm account={account} {...available} />
}

function KvqForm({ account, asset, balance }: Available & { account: string }) {
  const text = useText()
  const [coin, setCoin] = useState<KvqCoin>('QC')
  const [typed, setTyped] = useState('')
  const [address, setAddress] = useState('')
  const { data: rates } = useQuery(ratesQuery, queryClient)
  const gateInfo = { queryKey: ['partner', 'gateInfo', coin], queryFn: () => partnerGateway.gateInfo(coin) }
  const { data: gate } = useQuery(gateInfo, queryClient)
  const { valid, check } = useAddressCheck(address, coin, partnerGateway.isAddress)
  const { fee, feeAsset } = useTransferForm({ asset: KVQ })

  const amount = enteredAmount(typed, asset.precision)
  const rate = rates?.get(coin)
  const gatewayFee = gate && partnerFee(gate, amount)
  const badAmount = text('gateway.bad_amount')
  const limitsOf = (entry: PartnerRateEntry | undefined) => [
    withinBalance(badAmount),
    // The partner counts its minimum in coins.
    ...(entry?.lowerLimit ? [atLeast(new Big(entry.lowerLimit).times(entry.tradeRate).toFixed(), badAmount)] : []),
  ]
  const clearBeyond = (entry: PartnerRateEntry | undefined) => {
    if (firstRefusal(limitsOf(entry), { amount, balance })) setTyped('')
  }

  const unmountSignal = useUnmountSignal()
  const withdrawing = useTask(async () => {
    const signal = unmountSignal()
    const entry = (await queryClient.ensureQueryData(ratesQuery)).get(coin)
    if (!entry) throw new UserError(text('app.service_refused'))
    const units = toChainAmount(typed, asset.precision)
    if (!units || firstRefusal([anAmount(badAmount), ...limitsOf(entry)], { amount, balance })) {
      return openMessage(badAmount)
    }
    const isAccepted = await check()
    if (isAccepted === null) return
    if (!isAccepted) return openMessage(text('gateway.bad_address'))
    await withdrawKvq({ account, asset, address, amount: units }, coin, signal)
  })

  return (
    <Form
      className={`form ${styles['view']}`}
      busy={withdrawing.busy}
      onSubmit={() => withdrawing.run()}
      onInput={withdrawing.clear}
    >
      <dl>
        <div className="row">
          <dt>{text('gateway.withdrawable')}</dt>
          <dd className="amount">
            {formatCommaAmount(balance.toFixed())} <small>{KVQ}</small>
          </dd>
        </div>
      </dl>
      <CoinChoice
        label={text('gateway.coin_out')}
        coin={coin}
        onChoose={choice => {
          setCoin(choice)
          clearBeyond(rates?.get(choice))
        }}
      />
      <dl>
        <div className="row">
          <dt>{text('gateway.rate')}</dt>
          <dd>{`1 ${coin} = ${rate?.tradeRate ?? ''} KVQ`}</dd>
        </div>
      </dl>
      <Field
        label={text('gateway.amount_out')}
        look="money"
        autoFocus
        placeholder={rate?.lowerLimit ? text('gateway.least_out', { least: `${rate.lowerLimit} ${coin}` }) : undefined}
        after={KVQ}
        value={typed}
        onValue={setTyped}
        onBlur={() => clearBeyond(rate)}
      />
      <dl>
        <div className="row">
          <dt>{text('transfer_chargefee')}</dt>
          <dd className="amount">
            {formatCommaAmount(fee)}{' '}
            <small>
              <AssetName name={feeAsset} />
            </small>
          </dd>
        </div>
        {gate?.gateFee !== null && (
          <div className="row">
            <dt>{text('webapp.wallet.gateFee')}</dt>
            <dd className="amount">
              {gatewayFee} {gatewayFee && <small>{coin}</small>}
            </dd>
          </div>
        )}
      </dl>
      <LongField
        label={text('webapp.wallet.address')}
        autoCapitalize="none"
        value={address}
        onValue={pasted => setAddress(pasted.replace(/[\r\n]/g, ''))}
        onBlur={check}
        error={valid === false ? text('gateway.bad_address') : undefined}
      />
      <Submit error={withdrawing.error}>{text('gateway.confirm_out')}</Submit>
    </Form>
  )
}
