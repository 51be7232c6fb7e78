import { useText } from '@core/i18n/useText'
import { useAccount } from '@domain/live/useChainObject'
import { useRequiredAccount } from '@domain/user/useRequiredAccount'
import { Empty } from '@ui/Empty'
import { Loading } from '@ui/Loading'
import styles from './Balance.module.css'
import { Balances } from './Balances'
import { KeysView } from './KeysView'

/** What the user owns, and what it is worth. */
export default function Balance() {
  const text = useText()
  const account = useAccount(useRequiredAccount('/balance'))
  if (account === undefined) return <Loading />
  return (
    <>
      <header className={`head ${styles['whose']}`} data-ground="ink">
        <h1>
          {text('account_name')}：{account && <KeysView account={account} />}
        </h1>
      </header>
      <main className="screen flush">
        {account ? (
          <Balances of={account} />
        ) : (
          <Empty tile="bad">
            <p>{text('account.no_such_user')}</p>
          </Empty>
        )}
      </main>
    </>
  )
}
