import { isBalance } from '@domain/live/isBalance'
import { useChainObject } from '@domain/live/useChainObject'
import type { ReactNode } from 'react'
import { EquivalentValueComponent } from './EquivalentValueComponent'

interface Props {
  /** Id of a balance object. */
  balance: string
  /** Without it the value is in the reference asset. */
  toAsset?: string | undefined
  hide_asset?: boolean
}

export function BalanceValueComponent({ balance: id, toAsset, hide_asset }: Props): ReactNode {
  const balance = useChainObject(id)
  if (!balance || !isBalance(balance)) return null
  return (
    <EquivalentValueComponent
      amount={balance.balance}
      fromAsset={balance.asset_type}
      toAsset={toAsset}
      hide_asset={hide_asset}
      noDecimals
    />
  )
}
