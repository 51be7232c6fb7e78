import { FormattedAsset } from '@domain/live/FormattedAsset'
import { useAsset } from '@domain/live/useChainObject'
import type { ReactNode } from 'react'

interface Props {
  /** In smallest units, with a fraction. Undefined: nothing is known to be worth anything. */
  value: number | undefined
  /** Id or symbol of the asset that the value counts in. */
  unit: string
  wholeUnits: boolean
  noPrefix?: boolean | undefined
  hide_asset?: boolean | undefined
}

/** A value as text. Values are rough, so that amounts of money show no more than the cents. */
export function ValueText({ value = 0, unit, wholeUnits, noPrefix = false, hide_asset = false }: Props): ReactNode {
  const asset = useAsset(unit)
  if (!asset) return null
  const decimalOffset = asset.symbol.includes('USDT') ? 4 : wholeUnits ? asset.precision : 0
  return (
    <FormattedAsset
      amount={BigInt(Math.trunc(value))}
      asset={asset.id}
      decimalOffset={decimalOffset}
      noPrefix={noPrefix}
      hide_asset={hide_asset}
    />
  )
}
