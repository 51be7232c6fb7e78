import { useRead } from '@core/useRead'
import { formatCommaAmount } from '@domain/money/amountText'
import { plainNumber } from '@domain/money/plainNumber'
import { AmountField } from '@domain/paying/AmountField'
import { useAmount } from '@domain/paying/useAmount'
import { copyWithMessage } from '@ui/copyWithMessage'
import { Digits } from '@ui/Digits'
import { LoadAgain } from '@ui/LoadAgain'
import { Pending } from '@ui/Pending'
import { QrCode } from '@ui/QrCode'
import Big from 'big.js'
import { useState } from 'react'
import { useText } from '../text'
import { PLAIN } from '../withdrawalRules'
import { CoinChoice } from './CoinChoice'
import styles from './Kvq.module.css'
import { type KvqCoin, partnerGateway } from './partnerGateway'
import { ratesQuery } from './ratesQuery'

const USUAL_AMOUNT = '100'
const REFRESH_MS = 60_000
/** Placeholder of the length of an address. */
const SAMPLE = '0'.repeat(34)
/** Whether the user has typed an amount. From then on the field opens with the usual one, not with an example. */
let wasEdited = false

/** Where to send a coin for KVQ, and how much KVQ there is for it. */
export function KvqTopUp({ account }: { account: string }) {
  const text = useText()
  const [coin, setCoin] = useState<KvqCoin>('QC')
  const amount = useAmount(
    { spelling: { pattern: PLAIN, error: text('webapp.publicTips.tip02') } },
    wasEdited ? USUAL_AMOUNT : undefined,
  )
  // Nothing can check a deposit, which comes from outside: it shows no rate of an earlier visit.
  const rates = useRead(ratesQuery, REFRESH_MS)
  const deposit = useRead({
    queryKey: ['partner', 'depositAddress', account, coin],
    queryFn: () => partnerGateway.depositAddress(account, coin),
    gcTime: 0,
  })
  const address = deposit.data
  const failed = [rates, deposit].filter(({ failure }) => failure)
  const rate = rates.confirmed ? rates.data?.get(coin)?.tradeRate : undefined
  const paid = amount.text === '' ? USUAL_AMOUNT : amount.error ? undefined : amount.amount
  const gained = rate && formatCommaAmount(paid ? new Big(rate).times(paid).toFixed() : '0')
  const unknown = rates.confirmed || rates.failure ? '--' : '…'

  return (
    <div className={`form ${styles['view']}`}>
      <CoinChoice label={text('gateway.coin_in')} coin={coin} onChoose={setCoin} />
      <dl>
        <div className="row">
          <dt>{text('gateway.rate')}</dt>
          <dd>
            <Digits>{`1 ${coin} = ${rate ? plainNumber(rate) : unknown} KVQ`}</Digits>
          </dd>
        </div>
        <div className="row">
          <dt>{text('gateway.asset_gained')}</dt>
          <dd>{'KVQ'}</dd>
        </div>
      </dl>
      <AmountField
        label={text('gateway.amount_in')}
        placeholder={USUAL_AMOUNT}
        entry={{
          ...amount,
          setText(typed) {
            wasEdited = true
            amount.setText(typed)
          },
        }}
        after={`${coin} = ${gained ?? unknown} KVQ`}
      />
      <dl>
        <div className="row">
          <dt>{text('gateway.deposit_address')}</dt>
          <dd>
            {address && (
              <button type="button" className={styles['address']} onClick={() => copyWithMessage(address)}>
                {address}
              </button>
            )}
            {!address && !deposit.failure && (
              <p className={styles['address']}>
                <Pending when>{SAMPLE}</Pending>
              </p>
            )}
          </dd>
        </div>
      </dl>
      {failed[0] && (
        <LoadAgain onRetry={() => failed.forEach(read => void read.reload())}>{failed[0].failure}</LoadAgain>
      )}
      <p className={styles['notice']}>
        {text('gateway.attention')}
        <br />
        {text('gateway.send_coin', { coin })}
      </p>
      {address && (
        <button
          type="button"
          className={styles['code']}
          onClick={() => copyWithMessage(address, text('gateway.address_copied'))}
        >
          <QrCode text={address} />
          {text('gateway.address_code')}
        </button>
      )}
    </div>
  )
}
