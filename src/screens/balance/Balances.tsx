import type { ChainAccount } from '@chainlib/chain/objects'
import { useText } from '@core/i18n/useText'
import { useStore } from '@core/useStore'
import { balanceRows } from '@domain/accounts/balanceRows'
import { useHoldings } from '@domain/accounts/useHoldings'
import { TotalBalanceValue } from '@domain/market/value/TotalBalanceValue'
import { SettingsStore } from '@domain/settings/SettingsStore'
import { Empty } from '@ui/Empty'
import { useDeferredValue } from 'react'
import styles from './Balance.module.css'
import { BalanceRow } from './BalanceRow'

const unknown = { isComplete: false }

/** A table of the account's balances. Pledged and owed amounts count in the total only. */
export function Balances({ of: account }: { of: ChainAccount }) {
  const text = useText()
  const hiddenAssets = useStore(SettingsStore, state => state.hiddenAssets)
  const holdings = useHoldings(account)
  // The amounts show first: each value takes longer to render than its amount, and waits for the node anyway.
  const hasValues = useDeferredValue(true, false)
  if (!holdings) return null
  const rows = balanceRows(holdings, hiddenAssets)
  return (
    <>
      <table className={styles['balances']}>
        <thead>
          <tr>
            <th>{text('balance_assets')}</th>
            <th>{text('balance_conversion')}</th>
          </tr>
        </thead>
        <tbody>
          {rows.map(row => (
            <BalanceRow key={row.id} {...row} hasValue={hasValues} />
          ))}
        </tbody>
        {rows.length > 1 && (
          <tfoot>
            <tr>
              <td colSpan={2}>
                <div>
                  {text('account_totalBalance')}：
                  <span className="amount large">
                    <TotalBalanceValue holdings={hasValues ? holdings : unknown} noPrefix />
                  </span>
                </div>
              </td>
            </tr>
          </tfoot>
        )}
      </table>
      {rows.length === 0 && (
        <Empty>
          <p>{text('account.no_coins')}</p>
        </Empty>
      )}
    </>
  )
}
