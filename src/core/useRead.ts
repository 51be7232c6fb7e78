import { type QueryKey, type UseQueryOptions, useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { queryClient } from './queryClient'
import { messageOf } from './UserError'

const RETRY_MS = 30_000

interface Read<Data> {
  readonly data: Data | undefined
  /** Whether the last request, sent since the component was mounted, has returned `data`. */
  readonly confirmed: boolean
  /** Why the last request since then failed, for the user. It stays while the page repeats that request by itself. */
  readonly failure: string | undefined
  /** After a tap: requests the data again. Without any, the page is loading as at first. */
  reload(): void
}

/** Reads for as long as the component is mounted: every `everyMs`, if given, and every half minute after a failure. */
export function useRead<Data, Key extends QueryKey>(
  query: UseQueryOptions<Data, Error, Data, Key>,
  everyMs?: number,
): Read<Data> {
  const { data, error, errorUpdatedAt, isSuccess, isFetchedAfterMount, refetch } = useQuery(
    { ...query, refetchInterval: ({ state }) => (state.error ? RETRY_MS : everyMs) },
    queryClient,
  )
  // A query keeps the error of an earlier visit, but without data it forgets its error when it is repeated.
  const [last, keep] = useState<{ at: number; error?: Error }>({ at: errorUpdatedAt })
  if (error && errorUpdatedAt !== last.at) keep({ at: errorUpdatedAt, error })
  const reason = !isSuccess && errorUpdatedAt === last.at ? last.error : undefined
  return {
    data,
    confirmed: isFetchedAfterMount && isSuccess,
    failure: reason ? messageOf(reason) : undefined,
    reload: () => void (data === undefined ? queryClient.resetQueries({ queryKey: query.queryKey }) : refetch()),
  }
}
