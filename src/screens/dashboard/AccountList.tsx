import { trade } from '@core/i18n/texts/trade'
import { textsOf } from '@core/i18n/textsOf'
import { useHoldings } from '@domain/accounts/useHoldings'
import { useAccount } from '@domain/live/useChainObject'
import { TotalBalanceValue } from '@domain/market/value/TotalBalanceValue'
import { sortText } from '@domain/money/formatNumber'
import { Field } from '@ui/fields/Field'
import { useState } from 'react'
import { Link } from 'react-router'
import styles from './Dashboard.module.css'

const { useText } = textsOf(trade)

/** A table of accounts with the values of their open orders, their collateral and all that they hold. */
export function AccountList({ accounts }: { accounts: readonly string[] }) {
  const text = useText()
  const [filter, setFilter] = useState('')
  const [inverseSort, setInverseSort] = useState(true)
  const shown = accounts
    .filter(name => name.includes(filter.toLowerCase()))
    .sort((one, other) => sortText(one, other, inverseSort))
  return (
    <div className={styles['accounts']}>
      <Field label={text('index_account')} placeholder={text('index_account_ph')} value={filter} onValue={setFilter} />
      <table className="figures">
        <thead>
          <tr>
            <th aria-sort={inverseSort ? 'ascending' : 'descending'}>
              <button type="button" className="text-button" onClick={() => setInverseSort(!inverseSort)}>
                {text('index_account')}
              </button>
            </th>
            <th>{text('index_order')}</th>
            <th>{text('index_collateral')}</th>
            <th>{text('index_marketValue')}</th>
          </tr>
        </thead>
        <tbody>
          {shown.map(name => (
            <AccountRow key={name} name={name} />
          ))}
        </tbody>
      </table>
    </div>
  )
}

function AccountRow({ name }: { name: string }) {
  const account = useAccount(name)
  const holdings = useHoldings(account)
  if (!account || !holdings) return null
  const { onOrder, collateral } = holdings
  const isLifetimeMember = account.lifetime_referrer_name === account.name
  return (
    <tr>
      <td>
        <Link className={isLifetimeMember ? styles['member'] : ''} to="/balance" state={{ account: account.name }}>
          {account.name}
        </Link>
      </td>
      <td>
        <TotalBalanceValue holdings={{ onOrder }} />
      </td>
      <td>
        <TotalBalanceValue holdings={{ collateral }} />
      </td>
      <td>
        <TotalBalanceValue holdings={holdings} noPrefix />
      </td>
    </tr>
  )
}
