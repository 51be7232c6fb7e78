import { refreshReads } from '@core/freshReads'
import type { Query } from '@core/http'
import { queryClient } from '@core/queryClient'
import { useStore } from '@core/useStore'
import { serviceLanguage } from '@domain/services/requests/direct'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { answeredData, type ServiceOutcome } from '@domain/services/requests/judgeReply'
import { readForPage, readQuietly } from '@domain/services/requests/useServiceRead'
import { AccountStore } from '@domain/user/AccountStore'
import { useInfiniteQuery } from '@tanstack/react-query'
import { useId, useState } from 'react'
import { nextPage, type RecordPage } from './recordPage'

class MissingPageError extends Error {
  readonly outcome: ServiceOutcome<unknown>

  constructor(page: number, outcome: ServiceOutcome<unknown>) {
    super(`no page ${page}: ${outcome.kind}`)
    this.outcome = outcome
  }
}

/** Reads a ledger page by page. A login reads it again; unmounting forgets it. `query` returns the query for a page. */
export function useRecords<Row>(endpoint: Endpoint<RecordPage<Row>>, query: (page: number) => Query) {
  const account = useStore(AccountStore, state => state.currentAccount)
  const queryKey = ['services', account, serviceLanguage(), endpoint.path, query(1), useId()]
  const read = useInfiniteQuery(
    {
      queryKey,
      gcTime: 0,
      initialPageParam: 1,
      queryFn: async ({ pageParam }) => {
        // A repetition reads all pages again, the later ones too late for `isQuietRead`.
        const isWanted = pageParam === 1 || queryClient.getQueryState(queryKey)?.fetchMeta?.fetchMore
        const outcome = await (isWanted ? readForPage : readQuietly)(endpoint, query(pageParam))
        const page = answeredData(outcome)
        // The first page is empty if there are no records, the last one if there are fewer by now. Without data the total is 0.
        const canBeEmpty = page && (pageParam === 1 ? page.total === 0 : page.total > 0 && !nextPage(page))
        if (page && (page.list.length > 0 || canBeEmpty)) return page
        throw new MissingPageError(pageParam, outcome)
      },
      getNextPageParam: nextPage,
    },
    queryClient,
  )
  const { data, error, isFetching, isFetchingNextPage } = read
  /** Why the page that the user waits for is missing, until the services answer. The query forgets that when it is repeated. */
  const [missed, setMissed] = useState<Error | null>(null)
  if (error && error !== missed && !data) setMissed(error)
  if (!error && missed && (data || read.errorUpdateCount === 0)) setMissed(null)
  const failure = error ?? missed
  const reload = () => void (data ? read.refetch() : queryClient.resetQueries({ queryKey }))
  return {
    /** Pages loaded so far. Undefined before the first one. */
    pages: data?.pages,
    /** Number of records on all pages. */
    total: data?.pages.at(-1)?.total,
    hasMore: read.hasNextPage,
    /** Whether the user waits for a page. A repetition does not show. */
    loading: isFetching && (data ? isFetchingNextPage : !missed),
    /** Whether the last request for a page has brought none. */
    failed: missed !== null && !isFetchingNextPage,
    /** What the services have answered instead. */
    outcome: failure instanceof MissingPageError ? failure.outcome : undefined,
    /** Requests the loaded pages again, after a tap. */
    reload,
    /** Requests the next page, or repeats the request for the first one. */
    async loadMore() {
      if (!data) return reload()
      // The next page takes the place of a repetition. A second tap does not send again.
      const { fetchStatus, fetchMeta } = queryClient.getQueryState(queryKey) ?? {}
      const isRepetition = fetchStatus === 'fetching' && !fetchMeta?.fetchMore
      const next = await read.fetchNextPage({ cancelRefetch: isRepetition })
      // Records may have moved from one of the earlier pages to this one. After an error a repetition would hide the reason.
      if (next.error) setMissed(next.error)
      else if (isRepetition) void refreshReads()
    },
  }
}
