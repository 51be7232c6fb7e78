import { isAsset } from '@chainlib/chain/cache/kinds'
import type { ChainAsset, PriceRatio } from '@chainlib/chain/objects'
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
 * Worth of each amount in the unit (the setting's by default), in its smallest unit and not rounded: what is drawn is cut
 * to whole ones, as `FormattedAsset` takes them. Undefined while there is no price.
 */
export function useEquivalentValues(
  amounts: readonly { readonly asset: string; readonly amount: bigint }[],
  unit?: string,
): readonly (number | undefined)[] {
  const displayUnit = useDisplayUnit()
  const unitAsset = useAsset(unit ?? displayUnit)
  const reference = useAsset(CORE_ASSET_ID)
  const held = useChainObjects([...new Set(amounts.map(({ asset }) => asset))])

  const assets = new Map<string, ChainAsset>()
  for (const asset of [unitAsset, ...held]) if (asset && isAsset(asset)) assets.set(asset.id, asset)
  const others = [...assets.values()].filter(({ id }) => id !== reference?.id)
  const pairs = reference ? others.map(quote => ({ base: reference, quote })) : []
  const closes = useQueries(
    { queries: pairs.map(pair => marketStatsQuery(pair, REFRESH_MS)), combine: closesOf },
    queryClient,
  )

  if (!reference || !unitAsset) return amounts.map(() => undefined)
  const closeOf = new Map(pairs.map(({ quote }, place) => [quote.id, closes[place]]))
  const price = (asset: ChainAsset) => ({ asset, close: closeOf.get(asset.id) })
  return amounts.map(({ asset: id, amount }) => {
    const asset = assets.get(id)
    return asset && equivalentValue(amount, price(asset), price(unitAsset), reference)
  })
}

function closesOf(results: readonly UseQueryResult<MarketStats>[]): readonly (PriceRatio | undefined)[] {
  return results.map(({ data }) => data?.close)
}
