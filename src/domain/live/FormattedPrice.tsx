import type { ChainAmount } from '@chainlib/chain/ChainNode'
import type { ChainAsset } from '@chainlib/chain/objects'
import { useText } from '@core/i18n/useText'
import { getAssetName } from '@domain/money/assetName'
import type { ReactNode } from 'react'
import { AssetSymbol } from './AssetSymbol'
import { priceOfAmounts } from './priceOfAmounts'
import { useAsset } from './useChainObject'

interface Props {
  /** Id or symbol of the asset that the price counts in. */
  base_asset: string
  /** In smallest units. */
  base_amount: ChainAmount
  quote_asset: string
  quote_amount: ChainAmount
  /** Swaps the two sides. */
  invert?: boolean
  /** Shows only the symbol of the asset that the price counts in. */
  hide_symbols?: boolean
  /** Shows the whole symbols in place of the names. */
  wholeSymbols?: boolean
}

/** Shows a price with its unit: "0.61725 USDT/BTS". */
export function FormattedPrice(props: Props): ReactNode {
  const { base_asset, base_amount, quote_asset, quote_amount, invert = false, hide_symbols = false } = props
  const text = useText()
  const baseAsset = useAsset(base_asset)
  const quoteAsset = useAsset(quote_asset)
  if (!baseAsset || !quoteAsset) return null

  const nameOf = (asset: ChainAsset) =>
    props.wholeSymbols ? <AssetSymbol symbol={asset.symbol} /> : getAssetName(asset)
  const sides = [
    { amount: base_amount, precision: baseAsset.precision, name: nameOf(baseAsset) },
    { amount: quote_amount, precision: quoteAsset.precision, name: nameOf(quoteAsset) },
  ] as const
  const [base, quote] = invert ? [sides[1], sides[0]] : sides
  const price = priceOfAmounts(base, quote)
  if (price === undefined) return <span>{text('app.no_price')}</span>
  return (
    <span className="amount">
      {price}{' '}
      <small>
        {base.name}
        {!hide_symbols && <>/{quote.name}</>}
      </small>
    </span>
  )
}
