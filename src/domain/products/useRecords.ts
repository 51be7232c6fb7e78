import type { Query } from '@core/http'
import { queryClient } from '@core/queryClient'
import { useStore } from '@core/useStore'
import { serviceLanguage } from '@domain/services/requests/direct'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { answeredData, type ServiceOutcome } from '@domain/services/requests/judgeReply'
import { readForPage } from '@domain/services/requests/useServiceRead'
import { AccountStore } from '@domain/user/AccountStore'
import { useInfiniteQuery } from '@tanstack/react-query'
import { useId } from 'react'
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
  const { data, error, isFetching, isError, isFetchNextPageError, hasNextPage, refetch, fetchNextPage } =
    useInfiniteQuery(
      {
        queryKey: ['services', account, serviceLanguage(), endpoint.path, query(1), useId()],
        gcTime: 0,
        initialPageParam: 1,
        queryFn: async ({ pageParam }) => {
          const outcome = await readForPage(endpoint, query(pageParam))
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
  return {
    /** Pages loaded so far. Undefined before the first one. */
    pages: data?.pages,
    /** Number of records on all pages. */
    total: data?.pages.at(-1)?.total,
    hasMore: hasNextPage,
    loading: isFetching,
    /** Whether the last request has brought no page. */
    failed: isError && !isFetching,
    /** What the services have answered instead. */
    outcome: error instanceof MissingPageError ? error.outcome : undefined,
    /** Requests the next page, or repeats the request that failed. */
    loadMore() {
      const isNext = !isError || isFetchNextPageError
      void (isNext ? fetchNextPage : refetch)({ cancelRefetch: false })
    },
  }
}
