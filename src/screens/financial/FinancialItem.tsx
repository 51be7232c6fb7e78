import { storage } from '@core/storage'
import { AssetRow } from '@domain/live/AssetRow'
import { BalanceComponent } from '@domain/live/BalanceComponent'
import { BalanceValueComponent } from '@domain/market/value/BalanceValueComponent'
import { openMessage } from '@ui/messages/openMessage'
import { memo } from 'react'
import { useNavigate } from 'react-router'
import styles from './FinancialItem.module.css'
import { type Action, depositAction, type FinancialRow, transferAction, withdrawAction } from './financialRows'
import { useText } from './text'

/** A coin with its amount and value, which follow the chain by themselves. */
export const FinancialItem = memo(function FinancialItem(row: FinancialRow) {
  const text = useText()
  const navigate = useNavigate()
  const { symbol, balance, isEmpty } = row
  const go = (action: Action) => {
    if ('error' in action) return openMessage(text(action.error))
    if (action.kvqTab) storage.share('KvqTabs', action.kvqTab)
    navigate(action.path)
  }
  return (
    <AssetRow
      symbol={symbol}
      {...(!balance && { name: symbol })}
      buttons={[
        { label: text('webapp.wallet.upCoin'), onClick: () => go(depositAction(row)) },
        { label: text('webapp.wallet.withDraw'), onClick: () => go(withdrawAction(row)) },
        { label: text('transfer_title'), onClick: () => go(transferAction(row)) },
      ]}
    >
      {!balance && <span className="amount nothing">{'0'}</span>}
      {balance && !isEmpty && <BalanceComponent balance={balance} hide_asset />}
      <p className={`label ${styles['value']}`}>
        {!balance && '≈ 0'}
        {balance && !isEmpty && (
          <>
            {'≈ '}
            <BalanceValueComponent balance={balance} />
          </>
        )}
      </p>
    </AssetRow>
  )
})
