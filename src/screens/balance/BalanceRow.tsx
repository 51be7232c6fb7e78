import type { BalanceRow as Row } from '@domain/accounts/balanceRows'
import { BalanceComponent } from '@domain/live/BalanceComponent'
import { FormattedAsset } from '@domain/live/FormattedAsset'
import { useAsset } from '@domain/live/useChainObject'
import { BalanceValueComponent } from '@domain/market/value/BalanceValueComponent'
import { EquivalentValueComponent } from '@domain/market/value/EquivalentValueComponent'
import { useDisplayUnit } from '@domain/market/value/useDisplayUnit'
import { memo } from 'react'
import styles from './Balance.module.css'

/** A balance and its value. They follow the chain by themselves: a change of one leaves the other rows alone. */
export const BalanceRow = memo(function BalanceRow({ id, asset, isEmpty, onOrder }: Row) {
  const unit = useDisplayUnit()
  if (useAsset(asset) === undefined) {
    return (
      <tr>
        {['amount', 'value'].map(cell => (
          <td key={cell}>
            {!isEmpty && <span className={`skeleton ${styles['waiting']}`} />}
            {onOrder !== 0n && <span className={`skeleton ${styles['waiting']}`} />}
          </td>
        ))}
      </tr>
    )
  }
  return (
    <tr>
      <td>
        {!isEmpty && <BalanceComponent balance={id} />}
        {onOrder !== 0n && (
          <span className={styles['on-order']}>
            (<FormattedAsset amount={onOrder} asset={asset} />)
          </span>
        )}
      </td>
      <td>
        {!isEmpty && <BalanceValueComponent balance={id} toAsset={unit} />}
        {onOrder !== 0n && (
          <span className={styles['on-order']}>
            (<EquivalentValueComponent amount={onOrder} fromAsset={asset} toAsset={unit} noDecimals />)
          </span>
        )}
      </td>
    </tr>
  )
})
