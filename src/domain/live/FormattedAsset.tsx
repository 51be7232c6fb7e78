import type { ChainAmount } from '@chainlib/chain/ChainNode'
import { toBigInt } from '@chainlib/serializer/toBigInt'
import { useText } from '@core/i18n/useText'
import { getAssetName } from '@domain/money/assetName'
import { fromChainAmount } from '@domain/money/decimal'
import { trimmedNumber } from '@domain/money/formatNumber'
import { Figure } from '@ui/Figure'
import type { ReactNode } from 'react'
import { AssetSymbol } from './AssetSymbol'
import { useAsset } from './useChainObject'

interface Props {
  /** In smallest units. */
  amount: ChainAmount
  /** Id or symbol. */
  asset: string
  /** Number of the asset's decimals to leave out. */
  decimalOffset?: number
  hide_asset?: boolean
  hide_amount?: boolean
  noPrefix?: boolean
  /** Shows the whole symbol in place of the name. */
  wholeSymbol?: boolean
}

/** Shows an amount with its unit: "1,234.5 USDT". */
export function FormattedAsset(props: Props): ReactNode {
  const { amount, decimalOffset = 0, hide_asset = false, hide_amount = false } = props
  const asset = useAsset(props.asset)
  useText() // Some names contain a translated word.
  // Shows nothing for an amount that is not a whole number of units.
  if (!asset || !/^-?\d+$/.test(String(amount))) return null
  const units = fromChainAmount(toBigInt(amount), asset.precision)
  const name = props.wholeSymbol ? <AssetSymbol symbol={asset.symbol} /> : getAssetName(asset, props.noPrefix)
  return (
    <span className="amount flex-row-container flex-2">
      {!hide_amount && <Figure>{trimmedNumber(units, Math.max(0, asset.precision - decimalOffset))}</Figure>}
      {'\u00a0'}
      {/* In a narrow column the unit stands below its figure. */}
      <wbr />
      {!hide_asset && <small className="flex-1">{name}</small>}
    </span>
  )
}
