import { productAssets } from '@core/config'
import { useStore } from '@core/useStore'
import { AssetRow } from '@domain/live/AssetRow'
import { replaceName } from '@domain/money/assetName'
import { plainSum } from '@domain/money/plainNumber'
import { Outdated } from '@domain/products/Outdated'
import { ServiceAmount } from '@domain/products/ServiceAmount'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { useIsSending } from '@domain/transactions/useIsSending'
import { WalletUnlockStore } from '@domain/wallet/keys/unlock'
import { Button } from '@ui/Button'
import { Digits } from '@ui/Digits'
import { Empty } from '@ui/Empty'
import { Select } from '@ui/fields/Select'
import { Head } from '@ui/Head'
import { Logo } from '@ui/Logo'
import { Screen } from '@ui/Screen'
import { SkeletonRows } from '@ui/SkeletonRows'
import { TextLoading } from '@ui/TextLoading'
import Big from 'big.js'
import { memo, useState } from 'react'
import { useNavigate } from 'react-router'
import { FlashCash } from './FlashCash'
import styles from './FlashExchange.module.css'
import { allSwapAssets, type SwapPayOption, useLastPeriod, useSwapPeriod } from './swapPeriods'
import { mainOption } from './swapRules'
import { useText } from './text'
import { type FlashBalance, useFlashBalances } from './useFlashBalances'

const ZDV = productAssets.ZDV.symbol

const REFRESH_MS = 3_000

/** The flash wallet: the rates at which assets can be swapped now, and what the user holds there. */
export default function FlashExchange() {
  const text = useText()
  const navigate = useNavigate()
  const [symbol, setSymbol] = useState<string>(ZDV)
  const [isSwapping, setSwapping] = useState(false)
  const isSending = useIsSending()
  const isLocked = useStore(WalletUnlockStore, () => WalletUnlockStore.locked)
  const every = isLocked ? undefined : REFRESH_MS
  const { data: assets = [] } = useServiceRead(allSwapAssets, {}, { every })
  const balances = useFlashBalances(undefined, every)
  const current = useSwapPeriod(symbol, every)
  const last = useLastPeriod(symbol, every)
  const symbols = [...new Set([...assets.map(({ assetSwaps }) => assetSwaps), symbol])]
  const option = current.data?.assetSwapsPayList[0]
  const lastOption = last.data ? mainOption(last.data) : undefined
  const close = () => {
    setSwapping(false)
    for (const { reload } of [balances, current, last]) reload()
  }
  return (
    <Screen flush>
      <Head className={styles['head']}>
        <div className={styles['which']}>
          <Logo />
          <span>{text('webapp.account.flash.blType')}:</span>
          <Select
            label={text('webapp.account.flash.blType')}
            options={symbols.map(value => ({ value, label: replaceName(value).name }))}
            value={symbol}
            onChoose={setSymbol}
          />
        </div>
        <div>
          <p className={`amount ${styles['rate']}`}>
            <small>{text('webapp.account.flash.blFlash')}</small>
            {current.loading && <TextLoading />}
            {option && <Rate option={option} symbol={symbol} />}
            {current.data !== undefined && !option && text('webapp.account.flash.tip5')}
          </p>
          {!current.loading && current.data === undefined && <ReadAgain {...current} />}
          {lastOption && (
            <p className={`amount ${styles['last']}`}>
              {text('webapp.account.flash.lastFlash')} <Rate option={lastOption} symbol={symbol} />
            </p>
          )}
        </div>
        <p className={styles['last']}>{text('webapp.account.flash.flashActivity')}</p>
        <div className={`actions ${styles['actions']}`}>
          <Button look="primary" disabled={!option} busy={isSending} onClick={() => setSwapping(true)}>
            {text('webapp.account.flash.flashExchange')}
          </Button>
          <Button onClick={() => navigate('/account/flash-financial-record')}>
            {text('webapp.account.flash.financialRecord')}
          </Button>
        </div>
        <Outdated {...balances} />
      </Head>
      <h2 className={`heading ${styles['heading']}`}>{text('webapp.account.flash.flashWallet')}</h2>
      {balances.loading && <SkeletonRows rows={3} />}
      {!balances.loading && !balances.data && <ReadAgain {...balances} />}
      {balances.data?.length === 0 && <Empty />}
      <ul>
        {balances.data?.map(row => (
          <BalanceRow key={row.assetSymbol} row={row} />
        ))}
      </ul>
      {isSwapping && <FlashCash symbol={symbol} onClose={close} />}
    </Screen>
  )
}

function Rate({ option, symbol }: { option: SwapPayOption; symbol: string }) {
  const gained = new Big(option.swapRate).times(100).toFixed()
  return <Digits>{`100 ${replaceName(option.payAsset).name} = ${gained} ${replaceName(symbol).name}`}</Digits>
}

const BalanceRow = memo(function BalanceRow({ row }: { row: FlashBalance }) {
  const text = useText()
  const navigate = useNavigate()
  const { assetSymbol: symbol, balance, lockBalance } = row
  const openPage = (path: string) => () => navigate(path, { state: symbol })
  return (
    <AssetRow
      symbol={symbol}
      label={text('account.qty')}
      buttons={[
        { label: text('webapp.account.flash.deposit'), onClick: openPage('/account/flash-deposit') },
        // The service pays out ZDV alone.
        ...(symbol === ZDV
          ? [{ label: text('webapp.account.flash.withdraw'), onClick: openPage('/account/flash-withdraw') }]
          : []),
      ]}
    >
      <ServiceAmount amount={plainSum(balance, lockBalance)} />
    </AssetRow>
  )
})
