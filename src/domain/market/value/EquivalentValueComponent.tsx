import type { ChainAmount } from '@chainlib/chain/ChainNode'
import { toBigInt } from '@chainlib/serializer/toBigInt'
import { useAsset } from '@domain/live/useChainObject'
import { CORE_ASSET_ID } from '@domain/settings/markets'
import type { ReactNode } from 'react'
import { useEquivalentValues } from './useEquivalentValues'
import { ValueText } from './ValueText'

interface Props {
  /** In smallest units of `fromAsset`. */
  amount: ChainAmount
  /** Id of the asset. */
  fromAsset: string
  /** Id or symbol. */
  toAsset?: string | undefined
  noDecimals?: boolean
  hide_asset?: boolean | undefined
}

/** What an amount of one asset is worth in another. */
export function EquivalentValueComponent(props: Props): ReactNode {
  const { amount, fromAsset, toAsset = CORE_ASSET_ID, noDecimals = false, hide_asset } = props
  const [value] = useEquivalentValues([{ asset: fromAsset, amount: toBigInt(amount) }], toAsset)
  if (!useAsset(fromAsset)) return null
  return <ValueText value={value} unit={toAsset} wholeUnits={noDecimals} noPrefix hide_asset={hide_asset} />
}
