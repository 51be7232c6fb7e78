import { useText } from '@core/i18n/useText'
import { getAssetName } from '@domain/money/assetName'
import type { ReactNode } from 'react'
import { useAsset } from './useChainObject'

/** Shows the name of an asset, by its id or symbol: "USDT", "open.BTC". */
export function AssetName({ name }: { name: string }): ReactNode {
  const asset = useAsset(name)
  useText() // Some names contain a translated word.
  return asset && <span>{getAssetName(asset)}</span>
}
