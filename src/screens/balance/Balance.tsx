import { useText } from '@core/i18n/useText'
import { useAccount } from '@domain/live/useChainObject'
import { Empty } from '@ui/Empty'
import { Head } from '@ui/Head'
import { Loading } from '@ui/Loading'
import { Screen } from '@ui/Screen'
import styles from './Balance.module.css'
import { Balances } from './Balances'
import { KeysView } from './KeysView'

/** What the user owns, and what it is worth. */
export default function Balance({ account: name }: { account: string }) {
  const text = useText()
  const account = useAccount(name)
  if (account === undefined) return <Loading />
  return (
    <Screen flush>
      <Head className={styles['whose']}>
        <h1>
          <span className="words">{text('account_name')}：</span>
          {account && <KeysView account={account} />}
        </h1>
      </Head>
      {account ? (
        <Balances of={account} />
      ) : (
        <Empty tile="bad">
          <p>{text('account.no_such_user')}</p>
        </Empty>
      )}
    </Screen>
  )
}
