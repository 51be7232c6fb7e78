import { isAsset } from '@chainlib/chain/cache/kinds'
import type { Answer, ChainAsset, PriceRatio } from '@chainlib/chain/objects'
import { queryClient } from '@core/queryClient'
import { useAsset, useChainObjects } from '@domain/live/useChainObject'
import { CORE_ASSET_ID } from '@domain/settings/markets'
import { type UseQueryResult, useQueries } from '@tanstack/react-query'
import { useEffect } from 'react'
import { equivalentValue } from './equivalentValue'
import { followPrices, invalidatePrices, lastPriceQuery } from './lastPrice'
import { useDisplayUnit } from './useDisplayUnit'

/**
 * Returns what each amount is worth in the unit (the setting's by default), in smallest units with a fraction. Null without a
 * price, undefined while that is not known.
 */
export function useEquivalentValues(
  amounts: readonly { readonly asset: string; readonly amount: bigint }[],
  unit?: string,
): readonly Answer<number>[] {
  const displayUnit = useDisplayUnit()
  const unitAsset = useAsset(unit ?? displayUnit)
  const reference = useAsset(CORE_ASSET_ID)
  const held = useChainObjects([...new Set(amounts.map(({ asset }) => asset))])

  const assets = new Map<string, ChainAsset>()
  for (const asset of [unitAsset, ...held]) if (asset && isAsset(asset)) assets.set(asset.id, asset)
  const priced = [...assets.keys()].filter(id => id !== CORE_ASSET_ID)
  const queries = priced.map(id => lastPriceQuery(CORE_ASSET_ID, id))
  const prices = useQueries({ queries, combine: dataOf }, queryClient)
  useEffect(followPrices, [])
  // biome-ignore lint/correctness/useExhaustiveDependencies: a trade of the user changes an amount, and can change its price
  useEffect(invalidatePrices, [String(amounts.map(({ amount }) => amount))])

  if (!reference || !unitAsset) return amounts.map(() => undefined)
  const priceOf = new Map(priced.map((id, index) => [id, prices[index]]))
  const isKnown = ({ id }: ChainAsset) => id === reference.id || priceOf.get(id) !== undefined
  const price = (asset: ChainAsset) => ({ asset, last: priceOf.get(asset.id) ?? undefined })
  return amounts.map(({ asset: id, amount }) => {
    if (amount === 0n) return 0
    const asset = assets.get(id)
    if (!asset || !(asset === unitAsset || (isKnown(asset) && isKnown(unitAsset)))) return undefined
    return equivalentValue(amount, price(asset), price(unitAsset), reference) ?? null
  })
}

function dataOf(results: readonly UseQueryResult<PriceRatio | null>[]): readonly Answer<PriceRatio>[] {
  return results.map(({ data }) => data)
}
