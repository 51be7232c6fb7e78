import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { ChainAccount } from '@chainlib/chain/objects'
import { useText } from '@core/i18n/useText'
import { useStore } from '@core/useStore'
import { balanceRows } from '@domain/accounts/balanceRows'
import { ownsNothing } from '@domain/accounts/holdingsOf'
import { NoCoins } from '@domain/accounts/NoCoins'
import { useHoldings } from '@domain/accounts/useHoldings'
import { useChain } from '@domain/live/useChainObject'
import { TotalBalanceValue } from '@domain/market/value/TotalBalanceValue'
import { useHasValues } from '@domain/market/value/useHasValues'
import { PendingValue } from '@domain/market/value/ValueText'
import { SettingsStore } from '@domain/settings/SettingsStore'
import { Empty } from '@ui/Empty'
import { useRowLimit } from '@ui/useRowLimit'
import styles from './Balance.module.css'
import { BalanceRow } from './BalanceRow'

/** A table of the account's balances. Pledged and owed amounts count in the total only. */
export function Balances({ of: account }: { of: ChainAccount }) {
  const text = useText()
  const hiddenAssets = useStore(SettingsStore, state => state.hiddenAssets)
  const holdings = useHoldings(account)
  const rows = holdings ? balanceRows(holdings, hiddenAssets) : []
  const limit = useRowLimit(rows.length)
  const shown = rows.slice(0, limit)
  // An amount shows as soon as its asset is known.
  const hasAmounts = useChain(() => shown.some(({ asset }) => ChainStore.getAsset(asset)))
  const hasValues = useHasValues(hasAmounts)
  if (!holdings) return null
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
          {shown.map(row => (
            <BalanceRow key={row.id} {...row} hasValue={hasValues} />
          ))}
        </tbody>
        {rows.length > 1 && limit >= rows.length && (
          <tfoot>
            <tr>
              <td colSpan={2}>
                <div>
                  {text('account_totalBalance')}：
                  <span className="amount large">
                    {hasValues ? <TotalBalanceValue holdings={holdings} noPrefix /> : <PendingValue />}
                  </span>
                </div>
              </td>
            </tr>
          </tfoot>
        )}
      </table>
      {ownsNothing(holdings) && (
        <Empty>
          <NoCoins account={account.name} />
        </Empty>
      )}
    </>
  )
}
