import { isAsset } from '@chainlib/chain/cache/kinds'
import { useText } from '@core/i18n/useText'
import { useAsset, useChainObjects } from '@domain/live/useChainObject'
import { getAssetName } from '@domain/money/assetName'
import { Select } from '@ui/fields/Select'
import type { ReactNode } from 'react'

interface AssetChoice {
  /** Label of the field that the choice stands in. */
  label: string
  /** Id or symbol of the chosen asset. If there is no such asset, the user has to choose another. */
  asset: string | undefined
  /** Ids of the other assets to choose from. */
  assets: readonly string[]
  onAsset(id: string): void
}

/** Returns the asset of an amount for `after` of its field: its name, or a list if there are others. */
export function useAssetChoice({ label, asset: chosen, assets, onAsset }: AssetChoice): ReactNode {
  const text = useText()
  const asset = useAsset(chosen)
  const others = useChainObjects(assets).filter(other => !!other && isAsset(other))
  if (asset === undefined) return undefined
  const choices = !asset || others.some(({ id }) => id === asset.id) ? others : [asset, ...others]
  if (asset && choices.length === 1) return getAssetName(asset)
  return (
    <Select
      label={`${label} ${text('balance_assets')}`}
      options={choices.map(choice => ({ value: choice.id, label: getAssetName(choice) }))}
      value={asset?.id}
      onChoose={onAsset}
    />
  )
}
