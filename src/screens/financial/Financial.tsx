import { isAsset } from '@chainlib/chain/cache/kinds'
import { listOf } from '@core/schema'
import { storage } from '@core/storage'
import { useStore } from '@core/useStore'
import { balanceRows } from '@domain/accounts/balanceRows'
import { useHoldings } from '@domain/accounts/useHoldings'
import { useAccount, useChainObjects } from '@domain/live/useChainObject'
import { TotalBalanceValue } from '@domain/market/value/TotalBalanceValue'
import { SettingsStore } from '@domain/settings/SettingsStore'
import { AccountImage } from '@ui/AccountImage'
import { Empty } from '@ui/Empty'
import { Head } from '@ui/Head'
import { Loading } from '@ui/Loading'
import { Screen } from '@ui/Screen'
import { ArrowLeftRight, History, QrCode } from 'lucide-react'
import { Link } from 'react-router'
import * as v from 'valibot'
import styles from './Financial.module.css'
import { FinancialItem } from './FinancialItem'
import { unheldCoins } from './financialRows'
import { useText } from './text'

const links = [
  { label: 'gateway.receive', path: '/collectionAddress', icon: QrCode },
  { label: 'gateway.gateway_records', path: '/walletRecord', icon: ArrowLeftRight },
  { label: 'transaction_records', path: '/tradeRecord', icon: History },
] as const

const listedCoins = listOf(v.object({ assetName: v.string() }))

/**
 * What the account owns, and the ways to the pages that the phone's shell opens from here. Hidden assets count in the total
 * only.
 */
export default function Financial({ account: name }: { account: string }) {
  const text = useText()
  const account = useAccount(name)
  const holdings = useHoldings(account)
  const hiddenAssets = useStore(SettingsStore, state => state.hiddenAssets)
  const counted = holdings ? balanceRows(holdings, hiddenAssets) : []
  const rows = counted.filter(row => !row.isHidden)
  const assets = useChainObjects(rows.map(({ asset }) => asset))
  if (account === undefined || assets.includes(undefined)) return <Loading />

  const symbols = assets.map(asset => (asset && isAsset(asset) ? asset.symbol : ''))
  const listed = storage.get('vnx_assets', listedCoins, []).map(({ assetName }) => assetName)
  const unheld = unheldCoins(listed, symbols)
  return (
    <Screen flush>
      <Head className={styles['head']}>
        <AccountImage account={name} />
        <h1>{name}</h1>
        <p>{text('gateway.total_assets')}</p>
        {holdings && counted.length > 1 && (
          <div className="amount large">
            <TotalBalanceValue holdings={holdings} noPrefix />
          </div>
        )}
      </Head>
      <nav className="action-tiles">
        {links.map(({ label, path, icon: Icon }) => (
          <Link key={path} to={path}>
            <Icon className="icon" />
            {text(label)}
          </Link>
        ))}
      </nav>
      <ul>
        {rows.map(({ id, isEmpty }, index) => (
          <FinancialItem key={id} symbol={symbols[index] ?? ''} balance={id} isEmpty={isEmpty} />
        ))}
        {unheld.map(coin => (
          <FinancialItem key={coin} symbol={coin} />
        ))}
      </ul>
      {rows.length + unheld.length === 0 && <Empty>{text('account.no_coins')}</Empty>}
    </Screen>
  )
}
