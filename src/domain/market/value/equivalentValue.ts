import type { ChainAsset, PriceRatio } from '@chainlib/chain/objects'
import { type Conversion, convertPrice, convertValue } from '@domain/money/convert'

export interface PricedAsset {
  readonly asset: ChainAsset
  /** The asset's last price against the reference asset, if it has one. */
  readonly last: PriceRatio | undefined
}

/**
 * Returns what an amount is worth in the unit, in its smallest unit and not rounded. Undefined where one of the two has
 * no price. Both are priced in the reference asset, because most markets trade against it.
 */
export function equivalentValue(
  amount: bigint,
  from: PricedAsset,
  unit: PricedAsset,
  reference: ChainAsset,
): number | undefined {
  if (from.asset.id === unit.asset.id) return Number(amount)
  const worth = convertValue(rateOf(from, reference), amount)
  const price = rateOf(unit, reference)
  const value = worth && price && convertValue({ from: price.to, to: price.from }, worth)
  return value?.toNumber()
}

function rateOf({ asset, last }: PricedAsset, reference: ChainAsset): Conversion | undefined {
  if (asset.id === reference.id) return { from: 1n, to: 1n }
  // Without a trade, a market-issued asset is still worth what its feed says.
  return convertPrice(last ?? (asset.bitasset && asset), reference, asset.id, reference.id)
}
