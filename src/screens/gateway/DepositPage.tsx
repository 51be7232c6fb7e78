import { CoinIcon } from '@domain/live/CoinIcon'
import { replaceName } from '@domain/money/assetName'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import type { GatewayTradePair } from '@domain/services/ZorbDexMethod'
import { AddressCard } from '@ui/AddressCard'
import { SafeHtml } from '@ui/messages/SafeHtml'
import { Screen } from '@ui/Screen'
import { useId } from 'react'
import { useParams } from 'react-router'
import * as v from 'valibot'
import { isCoreCoin } from './coinRows'
import styles from './DepositPage.module.css'
import { PairPage } from './PairPage'
import { markup, useText } from './text'

const rechargeAddress: Endpoint<string> = {
  path: '/api/wallet/getRechargeAddress',
  data: v.pipe(v.string(), v.nonEmpty()),
}

/** Where to send coins of one trade pair. The address of the page holds coin, pair id and minimum; only the id is read. */
export default function DepositPage({ account }: { account: string }) {
  const { string = '' } = useParams()
  const [, tradePairId] = string.split('&')
  return (
    <PairPage tradePairId={tradePairId} direction="openRecharge">
      {pair => <Deposit pair={pair} account={account} />}
    </PairPage>
  )
}

function Deposit({ pair, account }: { pair: GatewayTradePair; account: string }) {
  const text = useText()
  const { rechargeMinAmount } = pair
  const symbol = pair.coinType.toUpperCase()
  const { name: coinType } = replaceName(symbol)
  // The core asset is sent straight to the account.
  const isCore = isCoreCoin(symbol)
  const { data, loading, outcome, reload } = useServiceRead(
    rechargeAddress,
    { btsAccount: account, tradePairId: pair.tradePairId },
    { enabled: !isCore, reader: useId() },
  )
  return (
    <Screen className={styles['deposit']}>
      <h2 className={styles['coin']}>
        <small>{text('webapp.wallet.currency2')}</small>
        <CoinIcon symbol={symbol} />
        {coinType}
      </h2>
      <AddressCard
        label={text('gateway.deposit_address')}
        address={isCore ? account : (data ?? '')}
        placeholderCode="not address"
        missing={!loading && <ReadAgain outcome={outcome} reload={reload} />}
      />
      {data && (
        <div>
          <p>{text('gateway.deposit_goes_to', { account })}</p>
          <p>{text('gateway.receiving_use')}</p>
        </div>
      )}
      <div className="notes">
        <p>
          <strong>{text('webapp.wallet.detail10')}</strong>
        </p>
        {isCore ? (
          <p>{text('gateway.receiving_use')}</p>
        ) : (
          <>
            <p>{text('webapp.wallet.detail6', { coinType })}</p>
            <p>{text('webapp.wallet.detail7')}</p>
            {rechargeMinAmount !== null && (
              <SafeHtml hasAmounts html={markup('webapp.wallet.detail8', { rechargeMinAmount, coinType })} />
            )}
            <p>{text('webapp.wallet.detail9')}</p>
          </>
        )}
      </div>
    </Screen>
  )
}
