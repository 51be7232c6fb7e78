import type { ComponentProps, ReactNode } from 'react'
import { FormattedAsset } from './FormattedAsset'
import { isBalance } from './isBalance'
import { useChainObject } from './useChainObject'

interface BalanceProps extends Pick<ComponentProps<typeof FormattedAsset>, 'hide_amount' | 'hide_asset' | 'noPrefix'> {
  /** Id of a balance object. */
  balance: string | undefined
}

/** Shows what an account holds of one asset, and follows the chain. */
export function BalanceComponent({ balance: id, ...look }: BalanceProps): ReactNode {
  const balance = useChainObject(id)
  if (!balance || !isBalance(balance)) return null
  return <FormattedAsset amount={balance.balance} asset={balance.asset_type} {...look} />
}
