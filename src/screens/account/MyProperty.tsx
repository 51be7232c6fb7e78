import type { ChainAccount, ChainObject } from '@chainlib/chain/objects'
import { defaultPlatAsset } from '@core/config'
import { useStore } from '@core/useStore'
import { wayBackTo } from '@core/wayBack'
import { AccountRefsStore } from '@domain/accounts/AccountRefsStore'
import { type BalanceRow, balanceRows } from '@domain/accounts/balanceRows'
import { ownsNothing } from '@domain/accounts/holdingsOf'
import { NoCoins } from '@domain/accounts/NoCoins'
import { useHoldings } from '@domain/accounts/useHoldings'
import { AssetName } from '@domain/live/AssetName'
import { BalanceComponent } from '@domain/live/BalanceComponent'
import { CoinIcon } from '@domain/live/CoinIcon'
import { useAccount, useAsset, useChainObjects } from '@domain/live/useChainObject'
import { BalanceValueComponent } from '@domain/market/value/BalanceValueComponent'
import { TotalBalanceValue } from '@domain/market/value/TotalBalanceValue'
import { SettingsStore } from '@domain/settings/SettingsStore'
import { Empty } from '@ui/Empty'
import { Head } from '@ui/Head'
import { PullToRefresh } from '@ui/PullToRefresh'
import { SkeletonRows } from '@ui/SkeletonRows'
import { QrCode, Send } from 'lucide-react'
import type { ReactNode } from 'react'
import { Link } from 'react-router'
import styles from './MyProperty.module.css'
import { useText } from './text'

/** What the account holds of the platform's coins, as the chain has it now. */
export default function MyProperty({ account: name }: { account: string }) {
  const account = useAccount(name)
  return (
    <PullToRefresh onRefresh={() => AccountRefsStore.loadDbData()}>
      {account ? <Assets of={account} /> : <Total />}
      {account === undefined && <SkeletonRows />}
      {account === null && defaultPlatAsset.map(symbol => <UnknownAsset key={symbol} symbol={symbol} />)}
    </PullToRefresh>
  )
}

/** The total, and the links to receive and to send. */
function Total({ children }: { children?: ReactNode }) {
  const text = useText()
  return (
    <>
      <Head className={styles['total']}>
        <p>{text('webapp.account.myproperty.tradeAccount')}</p>
        <p>{text('webapp.account.myproperty.totalAssets')}</p>
        {children}
      </Head>
      <nav className="action-tiles">
        <Link to="/collectionAddress" state={wayBackTo('/account/myProperty')}>
          <QrCode className="icon" />
          {text('webapp.account.myproperty.receive')}
        </Link>
        <Link to="/transfer">
          <Send className="icon" />
          {text('webapp.account.myproperty.send')}
        </Link>
      </nav>
    </>
  )
}

/** The total and a row for each listed asset. Hidden and unlisted assets count in the total only. */
function Assets({ of: account }: { of: ChainAccount }) {
  const text = useText()
  const hiddenAssets = useStore(SettingsStore, state => state.hiddenAssets)
  const holdings = useHoldings(account)
  const rows = holdings ? balanceRows(holdings, hiddenAssets) : []
  const assets = useChainObjects(rows.map(({ asset }) => asset))
  if (!holdings) return <Total />
  const isBound = holdings.onOrder.size > 0 || holdings.collateral.size > 0
  const isUnlisted = rows.some(({ isHidden }, index) => isHidden || (assets[index] && !isListed(assets[index])))
  return (
    <>
      <Total>
        <div className="amount hero">
          <TotalBalanceValue holdings={holdings} noPrefix />
        </div>
        {(isBound || isUnlisted) && (
          <Link className="text-button" to="/balance">
            {text('webapp.account.myproperty.includes')}
          </Link>
        )}
      </Total>
      {rows.map(row => !row.isHidden && <Asset key={row.id} {...row} />)}
      {ownsNothing(holdings) && (
        <Empty>
          <NoCoins account={account.name} />
        </Empty>
      )}
    </>
  )
}

function isListed({ symbol }: ChainObject): boolean {
  return defaultPlatAsset.some(known => known === symbol)
}

function Asset({ id, asset: assetId, isEmpty }: BalanceRow) {
  const asset = useAsset(assetId)
  if (!asset || !isListed(asset)) return null
  const { symbol } = asset
  return (
    <Row
      symbol={symbol}
      name={<AssetName name={symbol} />}
      amount={!isEmpty && <BalanceComponent balance={id} hide_asset />}
      value={!isEmpty && <BalanceValueComponent balance={id} hide_asset />}
    />
  )
}

/** The row of an asset for an account that the chain does not have. */
function UnknownAsset({ symbol }: { symbol: string }) {
  return <Row symbol={symbol} name={symbol} amount="0.00000000" value="0.00000000" />
}

function Row({ symbol, name, amount, value }: Record<'name' | 'amount' | 'value', ReactNode> & { symbol: string }) {
  const text = useText()
  return (
    <section className={styles['held']}>
      <CoinIcon symbol={symbol} />
      <div>
        <h2>{name}</h2>
        <p className="amount">
          {text('webapp.account.myproperty.amount')} {amount}
        </p>
      </div>
      <div className={styles['worth']}>
        <strong className="amount">{value}</strong>
        <p>{text('webapp.account.myproperty.valuation')}</p>
      </div>
    </section>
  )
}
