import type { BalanceRow as Row } from '@domain/accounts/balanceRows'
import { BalanceComponent } from '@domain/live/BalanceComponent'
import { FormattedAsset } from '@domain/live/FormattedAsset'
import { useAsset } from '@domain/live/useChainObject'
import { BalanceValueComponent } from '@domain/market/value/BalanceValueComponent'
import { EquivalentValueComponent } from '@domain/market/value/EquivalentValueComponent'
import { useDisplayUnit } from '@domain/market/value/useDisplayUnit'
import { PendingValue } from '@domain/market/value/ValueText'
import { memo } from 'react'
import styles from './Balance.module.css'

interface Props extends Row {
  /** False until amounts have been painted. */
  hasValue: boolean
}

/** A balance and its value. They follow the chain by themselves: a change of one leaves the other rows alone. */
export const BalanceRow = memo(function BalanceRow({ id, asset, isEmpty, onOrder, hasValue }: Props) {
  const unit = useDisplayUnit()
  const isKnown = useAsset(asset) !== undefined
  const pendingValue = isKnown && hasValue ? undefined : <PendingValue />
  const waiting = (
    <>
      {!isEmpty && <span className={`skeleton ${styles['waiting']}`} />}
      {onOrder !== 0n && <span className={`skeleton ${styles['waiting']}`} />}
    </>
  )
  const amount = (
    <>
      {!isEmpty && <BalanceComponent balance={id} />}
      {onOrder !== 0n && (
        <span className={styles['on-order']}>
          (<FormattedAsset amount={onOrder} asset={asset} />)
        </span>
      )}
    </>
  )
  const value = (
    <>
      {!isEmpty && (pendingValue ?? <BalanceValueComponent balance={id} toAsset={unit} />)}
      {onOrder !== 0n && (
        <span className={styles['on-order']}>
          ({pendingValue ?? <EquivalentValueComponent amount={onOrder} fromAsset={asset} toAsset={unit} noDecimals />})
        </span>
      )}
    </>
  )
  return (
    <tr>
      <td>{isKnown ? amount : waiting}</td>
      <td>{value}</td>
    </tr>
  )
})
