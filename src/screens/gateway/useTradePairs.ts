import { useRead } from '@core/useRead'
import { tradePairsQuery } from '@domain/services/ZorbDexMethod'

/** Returns the stored pair list at once, then that of the services. Reloads it every five minutes while mounted. */
export function useTradePairs() {
  return useRead(tradePairsQuery, 5 * 60_000)
}
