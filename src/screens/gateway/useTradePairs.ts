import { queryClient } from '@core/queryClient'
import { messageOf } from '@core/UserError'
import { afterFailure, useFailure } from '@core/useFailure'
import { type GatewayTradePair, tradePairsQuery } from '@domain/services/ZorbDexMethod'
import { useQuery } from '@tanstack/react-query'

const REFRESH_MS = 5 * 60_000

interface TradePairs {
  /** Undefined while there is neither a stored list nor an answer. */
  readonly pairs: readonly GatewayTradePair[] | undefined
  /** Whether the last request, sent since the component was mounted, has returned the list. */
  readonly confirmed: boolean
  /** Why the last request failed. Undefined if it did not. */
  readonly failure: string | undefined
  reload(): void
}

/** Returns the stored pair list at once, then that of the services. Reloads it every five minutes while mounted. */
export function useTradePairs(): TradePairs {
  const read = useQuery(
    { ...tradePairsQuery, refetchInterval: query => afterFailure(query) || REFRESH_MS },
    queryClient,
  )
  const { error, reload } = useFailure(tradePairsQuery.queryKey, read)
  return {
    pairs: read.data,
    confirmed: read.isFetchedAfterMount && !error,
    failure: error ? messageOf(error) : undefined,
    reload,
  }
}
