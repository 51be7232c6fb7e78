import type { Query, ServicePath } from '@core/http'
import { queryClient } from '@core/queryClient'
import { useStore } from '@core/useStore'
import { AccountStore } from '@domain/user/AccountStore'
import { useQuery } from '@tanstack/react-query'
import { asUser } from './asUser'
import { direct, type ServiceCall, serviceLanguage } from './direct'
import { FetchUtil } from './FetchUtil'
import type { ServiceOutcome } from './judgeReply'

export interface ServiceRead<T> {
  /** The last good answer to exactly this question. */
  readonly data: T | undefined
  /** Of the last request. Undefined before the first one has ended. */
  readonly outcome: ServiceOutcome<T> | undefined
  /** Nothing is known yet. */
  readonly loading: boolean
  reload(): void
}

interface Options {
  /** Polling, in ms. It pauses while the services want a login. */
  readonly every?: number | undefined
  readonly enabled?: boolean
  readonly call?: ServiceCall
  /** The answers belong to this reader alone and are forgotten with it. */
  readonly reader?: string
}

/** A poll that is refused again and again tells it once. */
const getAgain = asUser(direct.get, undefined, () => {})

type Known<T> = Pick<ServiceRead<T>, 'data' | 'outcome'>

export function useServiceRead<T>(
  path: ServicePath,
  query: Query = {},
  { every, enabled = true, call = FetchUtil.get, reader }: Options = {},
): ServiceRead<T> {
  const account = useStore(AccountStore, state => state.currentAccount)
  const queryKey = ['services', account, serviceLanguage(), path, query, reader]
  const read = useQuery(
    {
      queryKey,
      enabled,
      ...(reader && { gcTime: 0 }),
      queryFn: async (): Promise<Known<T>> => {
        const known = queryClient.getQueryData<Known<T>>(queryKey)
        const ask = every && known?.outcome?.kind === 'refused' ? getAgain : call
        const outcome = await ask<T>(path, query)
        const data = outcome.kind === 'ok' ? outcome.data : known?.data
        return { data, outcome }
      },
      refetchInterval: ({ state }) => (every && state.data?.outcome?.kind !== 'session' ? every : false),
    },
    queryClient,
  )
  return {
    data: read.data?.data,
    outcome: read.data?.outcome,
    loading: read.isLoading,
    // Where nothing is known it starts over, and the screen shows that it loads.
    reload: () => void (read.data?.data === undefined ? queryClient.resetQueries({ queryKey }) : read.refetch()),
  }
}
