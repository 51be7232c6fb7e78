import { trade } from '@core/i18n/texts/trade'
import { textsOf } from '@core/i18n/textsOf'
import { useStore } from '@core/useStore'
import { useMyAccounts } from '@domain/accounts/useMyAccounts'
import { RecentTransactions } from '@domain/market/recent/RecentTransactions'
import { AccountStore } from '@domain/user/AccountStore'
import { Head } from '@ui/Head'
import { Screen } from '@ui/Screen'
import styles from './LastOperation.module.css'

const { useText } = textsOf(trade)

/** The orders that the user's accounts have placed. Without a login there are none to show. */
export default function LastOperation() {
  const text = useText()
  const isLoggedIn = useStore(AccountStore, state => state.currentAccount !== undefined)
  const accounts = useMyAccounts()
  return (
    <>
      <Head className={styles['columns']}>
        <h1 className="for-screen-readers">{text('lastOperation_title')}</h1>
        <span>{text('lastOperation_operation')}</span>
        <span>{text('lastOperation_info')}</span>
      </Head>
      <Screen flush>
        <RecentTransactions accountsList={isLoggedIn ? accounts : []} limit={10} />
      </Screen>
    </>
  )
}
