import { AccountList } from './AccountList'
import { AssetsItem } from './AssetsItem'
import styles from './Dashboard.module.css'

const mainMarkets = [
  { quote: 'BTS', base: 'CNY' },
  { quote: 'BTS', base: 'USD' },
  { quote: 'BTS', base: 'EUR' },
  { quote: 'OPEN.BTC', base: 'BTS' },
  { quote: 'OPEN.BTC', base: 'CNY' },
  { quote: 'OPEN.BTC', base: 'USD' },
] as const

/** The main markets with their last day, and the user's accounts with their values. */
export function Dashboard({ linkedAccounts }: { linkedAccounts: Iterable<string> }) {
  return (
    <>
      <div className={styles['markets']} data-ground="ink">
        {mainMarkets.map(({ quote, base }) => (
          <AssetsItem key={`${quote}_${base}`} quote={quote} base={base} />
        ))}
      </div>
      <AccountList accounts={[...linkedAccounts]} />
    </>
  )
}
