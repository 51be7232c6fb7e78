import { defaultFeeAsset } from '@core/config'
import { queryClient } from '@core/queryClient'
import { AssetName } from '@domain/live/AssetName'
import { useAccount } from '@domain/live/useChainObject'
import { formatCommaAmount } from '@domain/money/amountText'
import { toChainAmount } from '@domain/money/decimal'
import { partnerFee } from '@domain/money/gatewayFee'
import { plainNumber } from '@domain/money/plainNumber'
import { AddressField } from '@domain/paying/AddressField'
import { AmountField } from '@domain/paying/AmountField'
import { useAmount } from '@domain/paying/useAmount'
import { useFee } from '@domain/transactions/useFee'
import { useQuery } from '@tanstack/react-query'
import { Digits } from '@ui/Digits'
import { Empty } from '@ui/Empty'
import { Form } from '@ui/fields/Form'
import { Submit } from '@ui/fields/Submit'
import { LoadAgain } from '@ui/LoadAgain'
import { Loading } from '@ui/Loading'
import { openMessage } from '@ui/messages/openMessage'
import { useTask } from '@ui/useTask'
import { useUnmountSignal } from '@ui/useUnmountSignal'
import { useState } from 'react'
import { useText } from '../text'
import { useAddressCheck } from '../useAddressCheck'
import { type Available, useAvailable } from '../useAvailable'
import { CoinChoice } from './CoinChoice'
import styles from './Kvq.module.css'
import { kvqLimits, kvqRules } from './kvqRules'
import { type KvqCoin, partnerGateway } from './partnerGateway'
import { ratesQuery } from './ratesQuery'
import { readRate } from './readRate'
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
  const [address, setAddress] = useState('')
  const rates = useQuery(ratesQuery, queryClient)
  const gate = useQuery(
    { queryKey: ['partner', 'gateInfo', coin], queryFn: () => partnerGateway.gateInfo(coin) },
    queryClient,
  )
  const failed = [rates, gate].filter(read => read.isLoadingError)
  const { valid, check } = useAddressCheck(address, coin, partnerGateway.isAddress)
  const { fee, feeAsset } = useFee('transfer', { payer: useAccount(account)?.id, wish: defaultFeeAsset[0] })

  const rate = rates.data?.get(coin)
  const amount = useAmount({ precision: asset.precision, balance, ...kvqRules(rate) })
  const gatewayFee = gate.data && partnerFee(gate.data, amount.amount)

  const unmountSignal = useUnmountSignal()
  const withdrawing = useTask(async () => {
    const signal = unmountSignal()
    if (amount.check() === undefined) return
    const isAccepted = await check()
    if (isAccepted === false) openMessage(text('gateway.bad_address'))
    if (!isAccepted) return
    // The partner may have raised its limit since the tab was opened.
    const units = toChainAmount(amount.check(kvqLimits(await readRate(coin))) ?? '', asset.precision)
    if (units === undefined) return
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
          amount.leave(kvqLimits(rates.data?.get(choice)))
        }}
      />
      <dl>
        <div className="row">
          <dt>{text('gateway.rate')}</dt>
          <dd>
            <Digits>{`1 ${coin} = ${rate ? plainNumber(rate.tradeRate) : ''} KVQ`}</Digits>
          </dd>
        </div>
      </dl>
      {failed.length > 0 ? (
        <LoadAgain onRetry={() => failed.forEach(read => void read.refetch())} />
      ) : (
        <>
          <AmountField
            label={text('gateway.amount_out')}
            autoFocus
            placeholder={
              rate?.lowerLimit
                ? text('gateway.minimum_out', { minimum: `${plainNumber(rate.lowerLimit)} ${coin}` })
                : undefined
            }
            entry={amount}
            after={KVQ}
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
            {gate.data?.gateFee !== null && (
              <div className="row">
                <dt>{text('webapp.wallet.gateFee')}</dt>
                <dd className="amount">
                  <Digits>{gatewayFee ?? ''}</Digits> {gatewayFee && <small>{coin}</small>}
                </dd>
              </div>
            )}
          </dl>
          <AddressField
            label={text('webapp.wallet.address')}
            value={address}
            onValue={setAddress}
            onBlur={check}
            error={valid === false ? text('gateway.bad_address') : undefined}
          />
          <Submit error={withdrawing.error}>{text('gateway.confirm_out')}</Submit>
        </>
      )}
    </Form>
  )
}
