import { listOf } from '@core/schema'
import { storage } from '@core/storage'
import { ownsNothing } from '@domain/accounts/holdingsOf'
import { NoCoins } from '@domain/accounts/NoCoins'
import { TotalBalanceValue } from '@domain/market/value/TotalBalanceValue'
import { useHeldCoins } from '@domain/products/useHeldCoins'
import { AccountImage } from '@ui/AccountImage'
import { Empty } from '@ui/Empty'
import { Head } from '@ui/Head'
import { Loading } from '@ui/Loading'
import { Screen } from '@ui/Screen'
import { useRowLimit } from '@ui/useRowLimit'
import { ArrowLeftRight, History, QrCode } from 'lucide-react'
import { Link } from 'react-router'
import * as v from 'valibot'
import styles from './Financial.module.css'
import { FinancialItem } from './FinancialItem'
import { financialRows } from './financialRows'
import { useText } from './text'

const links = [
  { label: 'gateway.receive', path: '/collectionAddress', icon: QrCode },
  { label: 'gateway.gateway_records', path: '/walletRecord', icon: ArrowLeftRight },
  { label: 'transaction_records', path: '/tradeRecord', icon: History },
] as const

const listedCoins = listOf(v.object({ assetName: v.string() }))

/**
 * What the account owns, and the links to the pages that the phone's shell opens from here. Hidden assets count in the total
 * only.
 */
export default function Financial({ account: name }: { account: string }) {
  const text = useText()
  const held = useHeldCoins(name)
  const listed = storage.get('vnx_assets', listedCoins, []).map(({ assetName }) => assetName)
  const rows = held ? financialRows(listed, held) : []
  const limit = useRowLimit(rows.length)
  if (!held) return <Loading />

  const { holdings } = held
  return (
    <Screen flush>
      <Head className={styles['head']}>
        <AccountImage account={name} />
        <h1>{name}</h1>
        <p>{text('gateway.total_assets')}</p>
        {holdings && (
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
        {rows.slice(0, limit).map(row => (
          <FinancialItem key={row.balance ?? row.symbol} {...row} />
        ))}
      </ul>
      {rows.length === 0 && holdings && ownsNothing(holdings) && (
        <Empty>
          <NoCoins account={name} />
        </Empty>
      )}
    </Screen>
  )
}
