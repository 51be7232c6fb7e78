import { isAsset } from '@chainlib/chain/cache/kinds'
import type { Answer, ChainAsset } from '@chainlib/chain/objects'
import { queryClient } from '@core/queryClient'
import { useAsset, useChainObjects } from '@domain/live/useChainObject'
import { CORE_ASSET_ID } from '@domain/settings/markets'
import { type UseQueryResult, useQueries } from '@tanstack/react-query'
import type { MarketStats } from '../marketStats'
import { marketStatsQuery } from '../useMarketStats'
import { equivalentValue } from './equivalentValue'
import { useDisplayUnit } from './useDisplayUnit'

const REFRESH_MS = 6_000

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
  const others = [...assets.values()].filter(({ id }) => id !== reference?.id)
  const pairs = reference ? others.map(quote => ({ base: reference, quote })) : []
  const stats = useQueries(
    { queries: pairs.map(pair => marketStatsQuery(pair, REFRESH_MS)), combine: dataOf },
    queryClient,
  )

  if (!reference || !unitAsset) return amounts.map(() => undefined)
  const statsOf = new Map(pairs.map(({ quote }, index) => [quote.id, stats[index]]))
  const isKnown = ({ id }: ChainAsset) => id === reference.id || statsOf.get(id) !== undefined
  const price = (asset: ChainAsset) => ({ asset, close: statsOf.get(asset.id)?.close })
  return amounts.map(({ asset: id, amount }) => {
    if (amount === 0n) return 0
    const asset = assets.get(id)
    if (!asset || !(asset === unitAsset || (isKnown(asset) && isKnown(unitAsset)))) return undefined
    return equivalentValue(amount, price(asset), price(unitAsset), reference) ?? null
  })
}

function dataOf(results: readonly UseQueryResult<MarketStats>[]): readonly (MarketStats | undefined)[] {
  return results.map(({ data }) => data)
}
