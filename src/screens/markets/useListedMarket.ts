import { queryClient } from '@core/queryClient'
import { useAsset } from '@domain/live/useChainObject'
import { marketStatsQuery } from '@domain/market/useMarketStats'
import type { ExchangeMarketEntry } from '@domain/services/ZorbDexMethod'
import { useQuery } from '@tanstack/react-query'
import { useIsVisible } from '@ui/useIsVisible'

/** Identifies a market, also in addresses. */
export function marketKey({ leftCoin, rightCoin }: ExchangeMarketEntry): string {
  return `${leftCoin}_${rightCoin}`
}

/**
 * Returns the assets of a listed market and its last day, which is requested only while the element with `ref` is visible.
 * `pair` is undefined until both assets are known, and null if the chain lacks one. `stats` is null while requests fail.
 */
export function useListedMarket({ leftCoin, rightCoin }: ExchangeMarketEntry, everyMs?: number) {
  const { ref, isVisible } = useIsVisible()
  const quote = useAsset(leftCoin)
  const base = useAsset(rightCoin)
  const pair = quote && base ? { quote, base } : undefined
  const { data, isFetched } = useQuery(
    { ...marketStatsQuery(pair, everyMs), enabled: isVisible && pair !== undefined },
    queryClient,
  )
  const stats = data ?? (isFetched ? null : undefined)
  return { ref, pair: quote === null || base === null ? null : pair, stats }
}
