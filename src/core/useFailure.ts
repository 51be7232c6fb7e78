import type { Query, QueryKey, UseQueryResult } from '@tanstack/react-query'
import { useState } from 'react'
import { queryClient } from './queryClient'

const RETRY_MS = 30_000

/** `refetchInterval` that repeats a failed query until it succeeds. `useFreshReads` does that for those with the key "services". */
export function afterFailure({ state }: Pick<Query, 'state'>): number | false {
  return state.error !== null && RETRY_MS
}

type Read = Pick<UseQueryResult, 'data' | 'error' | 'errorUpdateCount' | 'refetch'>

interface Failure {
  /** Why the last request has failed, or null. It stays while the page repeats that request by itself. */
  readonly error: Error | null
  /** After a tap: requests the data again. Without any, the page is loading as at first. */
  reload(): void
}

/** Returns the failure of a query. The query itself forgets its error when it is repeated without data, as if the page had just opened. */
export function useFailure(queryKey: QueryKey, { data, error, errorUpdateCount, refetch }: Read): Failure {
  const [last, keep] = useState(error)
  if (error && error !== last) keep(error)
  return {
    error: data === undefined && errorUpdateCount > 0 ? last : error,
    reload: () => void (data === undefined ? queryClient.resetQueries({ queryKey }) : refetch()),
  }
}
