import { useRead } from '@core/useRead'
import { AssetName } from '@domain/live/AssetName'
import { useAccount } from '@domain/live/useChainObject'
import { formatCommaAmount, serviceAmountText } from '@domain/money/amountText'
import { toChainAmount } from '@domain/money/decimal'
import { partnerFee } from '@domain/money/gatewayFee'
import { AddressField } from '@domain/paying/AddressField'
import { AmountField } from '@domain/paying/AmountField'
import { useAmount } from '@domain/paying/useAmount'
import { useFee } from '@domain/transactions/useFee'
import { usePaymentTask } from '@domain/transactions/usePaymentTask'
import { Digits } from '@ui/Digits'
import { Empty } from '@ui/Empty'
import { Form } from '@ui/fields/Form'
import { Submit } from '@ui/fields/Submit'
import { LoadAgain } from '@ui/LoadAgain'
import { Loading } from '@ui/Loading'
import { openMessage } from '@ui/messages/openMessage'
import { useState } from 'react'
import { useText } from '../text'
import { useAddressCheck } from '../useAddressCheck'
import { type Available, useAvailable } from '../useAvailable'
import { CoinChoice } from './CoinChoice'
import styles from './Kvq.module.css'
import { kvqLimits, kvqRules } from './kvqRules'
import { gateQuery, rateText } from './kvqTerms'
import { type KvqCoin, partnerGateway } from './partnerGateway'
import { ratesQuery } from './ratesQuery'
import { withdrawKvq } from './withdrawKvq'

const KVQ = 'KVQ'

/** Turns KVQ of the account into a coin outside the chain. */
export function KvqWithdraw({ account }: { account: string }) {
  const text = useText()
  const available = useAvailable(account, KVQ)
  const [{ count, ...last }, setSent] = useState<LastWithdrawal & { count: number }>({ count: 0, coin: 'QC' })
  if (available === undefined) return <Loading />
  if (!available) {
    return (
      <Empty tile="bad">
        <p>{text('transfer.no_such_asset', { name: KVQ })}</p>
      </Empty>
    )
  }
  return (
    // Each withdrawal has a form of its own: nothing typed is left for the next.
    <KvqForm
      key={count}
      account={account}
      {...available}
      last={last}
      onSent={sent => setSent({ count: count + 1, ...sent })}
    />
  )
}

/** What the next form starts with. */
interface LastWithdrawal {
  readonly coin: KvqCoin
  /** Says what has been paid, if that is known. */
  readonly result?: string | undefined
}

interface KvqFormProps extends Available {
  account: string
  last: LastWithdrawal
  onSent(sent: LastWithdrawal): void
}

function KvqForm({ account, asset, balance, last, onSent }: KvqFormProps) {
  const text = useText()
  const [coin, setCoin] = useState(last.coin)
  const [address, setAddress] = useState('')
  const [isTyped, setTyped] = useState(false)
  const rates = useRead(ratesQuery)
  const gate = useRead(gateQuery(coin))
  const { valid, check } = useAddressCheck(address, coin, partnerGateway.isAddress)
  const { fee, feeAsset } = useFee('transfer', { payer: useAccount(account)?.id })

  const rate = rates.data?.get(coin)
  const amount = useAmount({ precision: asset.precision, balance, ...kvqRules(rate) })
  const gatewayFee = gate.data && partnerFee(gate.data, amount.amount)
  const terms = rate && gate.data && { rate, gate: gate.data }
  const failure = (!rates.data && rates.failure) || (!gate.data && gate.failure)
  const hasFailed = failure || (rates.data && !rate)

  const withdrawing = usePaymentTask(async tap => {
    const units = toChainAmount(amount.check() ?? '', asset.precision)
    if (units === undefined || !terms) return
    const isAccepted = await check()
    if (isAccepted === false) openMessage(text('gateway.bad_address'))
    if (!isAccepted) return
    const { outcome, result } = await withdrawKvq({ account, asset, address, amount: units }, coin, terms, tap)
    if (outcome !== 'cancelled') onSent({ coin, result })
  })
  const edit = () => {
    withdrawing.clear()
    setTyped(true)
  }

  return (
    <Form
      className={`form ${styles['view']}`}
      busy={withdrawing.busy}
      onSubmit={() => withdrawing.run()}
      onInput={edit}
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
            <Digits>{rate ? rateText(rate) : ''}</Digits>
          </dd>
        </div>
      </dl>
      {hasFailed ? (
        <LoadAgain onRetry={() => [rates, gate].forEach(read => void read.reload())}>
          {failure || text('app.service_refused')}
        </LoadAgain>
      ) : (
        <>
          <AmountField
            label={text('gateway.amount_out')}
            autoFocus={last.result === undefined}
            placeholder={
              rate?.lowerLimit
                ? text('gateway.minimum_out', { minimum: `${serviceAmountText(rate.lowerLimit)} ${coin}` })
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
              <dd className={styles['remark']}>{text('transfer.memo_fee')}</dd>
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
          <Submit error={withdrawing.error} done={isTyped ? undefined : last.result} disabled={!terms}>
            {text('gateway.confirm_out')}
          </Submit>
        </>
      )}
    </Form>
  )
}
