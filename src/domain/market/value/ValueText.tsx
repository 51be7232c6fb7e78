import type { Answer } from '@chainlib/chain/objects'
import { FormattedAsset } from '@domain/live/FormattedAsset'
import { useAsset } from '@domain/live/useChainObject'
import { Pending } from '@ui/Pending'
import type { ReactNode } from 'react'

interface Props {
  /** In smallest units, with a fraction. Null shows 0, undefined a placeholder. */
  value: Answer<number>
  /** Id or symbol of the asset that the value counts in. */
  unit: string
  wholeUnits: boolean
  noPrefix?: boolean | undefined
  hide_asset?: boolean | undefined
}

/** Stands in the place of a value that is not known yet. It contains no figure that could be taken for the value. */
export function PendingValue(): ReactNode {
  return <Pending when>{'------'}</Pending>
}

/** A value as text. Values are estimates: those in USDT have two decimals at most. */
export function ValueText({ value, unit, wholeUnits, noPrefix = false, hide_asset = false }: Props): ReactNode {
  const asset = useAsset(unit)
  if (value === undefined || asset === undefined) return <PendingValue />
  if (!asset) return null
  const decimalOffset = asset.symbol.includes('USDT') ? 4 : wholeUnits ? asset.precision : 0
  return (
    <FormattedAsset
      amount={BigInt(Math.trunc(value ?? 0))}
      asset={asset.id}
      decimalOffset={decimalOffset}
      noPrefix={noPrefix}
      hide_asset={hide_asset}
    />
  )
}
