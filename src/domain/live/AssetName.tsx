import { useText } from '@core/i18n/useText'
import { getAssetName } from '@domain/money/assetName'
import type { ReactNode } from 'react'
import { useAsset } from './useChainObject'

interface Props {
  /** Id or symbol. */
  name: string
  noPrefix?: boolean
}

/** Shows the name of an asset: "USDT", "open.BTC". */
export function AssetName({ name, noPrefix = false }: Props): ReactNode {
  const asset = useAsset(name)
  useText() // Some names contain a translated word.
  return asset && <span>{getAssetName(asset, noPrefix)}</span>
}
