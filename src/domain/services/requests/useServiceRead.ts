import { isQuietRead } from '@core/freshReads'
import type { Query } from '@core/http'
import { locales } from '@core/i18n/locales'
import { queryClient } from '@core/queryClient'
import { useStore } from '@core/useStore'
import { AccountStore } from '@domain/user/AccountStore'
import { hashKey, type QueryKey, useQuery } from '@tanstack/react-query'
import { useRef, useState } from 'react'
import { asUser } from './asUser'
import { direct, type ReadCall, serviceLanguage } from './direct'
import type { Endpoint } from './Endpoint'
import { answeredData, type ServiceOutcome } from './judgeReply'

export interface ServiceRead<Data> {
  /** From the last reply to this request that had data. A refusal or failure does not change it. */
  readonly data: Data | undefined
  /** Whether `data` are from an earlier visit of the page, and no request of this one has ended yet. */
  readonly isKept?: boolean
  /** The result of the last request. Undefined until the first one has ended. */
  readonly outcome: ServiceOutcome<Data> | undefined
  /** Whether the first request is running. */
  readonly loading: boolean
  reload(): void
}

export interface ReadOptions {
  /**
   * Polls: the ms until the next request, or a function that returns them. It is called after each reply. While the services
   * want a login, polling is slower, and without an account it pauses.
   */
  readonly every?: number | (() => number) | undefined
  /** While false, nothing is sent. */
  readonly enabled?: boolean
  /** Sends every request, in place of calls for the current user. It must not ask for a login: quiet reads use it too. */
  readonly call?: ReadCall | undefined
  /** Keeps the replies from other callers, and forgets them on unmount. A `useId` of the caller will do. */
  readonly reader?: string
  /** Keeps `refreshReads` from repeating the read. */
  readonly once?: boolean
}

const WITHOUT_SESSION_MS = 30_000

/** Repeats a refused request without another notice. */
const getAgain = asUser(direct.get, undefined, () => {})

const RESEND_MS = 10_000

/**
 * Reads without a notice or a login. A connection can die without an event, such as in a tunnel: without an answer after ten seconds the
 * request is sent again, at most twice. The previous one is aborted, because browsers open only six connections to a server.
 */
export const readQuietly: ReadCall = async (endpoint, query) => {
  const isSameUser = AccountStore.watchUser()
  for (const _ of ['first', 'second']) {
    const outcome = await direct.get(endpoint, query, RESEND_MS)
    const hasTimedOut = outcome.kind === 'failed' && Object(outcome.error.cause).name === 'TimeoutError'
    if (!hasTimedOut || !isSameUser()) return outcome
  }
  return direct.get(endpoint, query)
}

/** Repeats a request that needs a session, without asking for a password. */
const getWithoutAsking: ReadCall = async (endpoint, query) => {
  const isQuiet = isQuietRead()
  const outcome = await (isQuiet ? readQuietly : direct.get)(endpoint, query)
  // A session that is over was taken by a login on another device, which a new one here would log out.
  if (outcome.kind === 'session' && !outcome.isOver && !isQuiet) {
    // Loads the wallet, which the first screen does not need.
    const resuming = import('../session/renewSession').then(({ resumeSession }) => resumeSession())
    resuming.catch(error => console.warn('There is still no session', error))
  }
  return outcome
}

const getForUser = asUser(direct.get)

/**
 * Reads what a page shows. If the services want a login, it starts one but does not wait for it: a new session repeats the reads
 * on the screen. A read that `refreshReads` repeats starts no login.
 */
export const readForPage: ReadCall = (endpoint, query) =>
  (isQuietRead() ? getWithoutAsking : getForUser)(endpoint, query)

type Known<Data> = Pick<ServiceRead<Data>, 'data' | 'outcome'>

const languages = Object.values(locales).map(({ serviceTag }) => serviceTag)

/** Returns the data of the first key that has any and belongs to a mounted component. */
function knownOnScreen<Data>(keys: readonly QueryKey[]): Known<Data> | undefined {
  const cache = queryClient.getQueryCache()
  return keys
    .map(queryKey => cache.find<Known<Data>>({ queryKey, type: 'active' })?.state.data)
    .find(known => known?.data !== undefined)
}

/** Reads from the services for as long as the component is mounted. */
export function useServiceRead<Data>(
  endpoint: Endpoint<Data>,
  query: Query = {},
  { every, enabled = true, call, reader, once }: ReadOptions = {},
): ServiceRead<Data> {
  const account = useStore(AccountStore, state => state.currentAccount)
  /** Whether this component has already asked for a login, which the user may have dismissed. */
  const hasAsked = useRef(false)
  const keyIn = (language: string) => [once ? 'once' : 'services', account, language, endpoint.path, query, reader]
  const queryKey = keyIn(serviceLanguage())
  const read = useQuery(
    {
      queryKey,
      enabled,
      // Otherwise a change of language would unmount the forms that need these data, and lose what was typed.
      initialData: () => knownOnScreen<Data>(languages.map(keyIn)),
      initialDataUpdatedAt: 0,
      ...(reader && { gcTime: 0 }),
      queryFn: async (): Promise<Known<Data>> => {
        const isQuiet = isQuietRead()
        const known = queryClient.getQueryData<Known<Data>>(queryKey)
        const ask = every && known?.outcome?.kind === 'refused' ? getAgain : getForUser
        const outcome = await (call ?? (hasAsked.current || isQuiet ? getWithoutAsking : ask))(endpoint, query)
        hasAsked.current = outcome.kind === 'session' && (hasAsked.current || !isQuiet)
        const answered = answeredData(outcome)
        // `null` is data: there is no such thing any more.
        const data = answered === undefined ? known?.data : answered
        return { data, outcome }
      },
      refetchInterval: ({ state }) => {
        if (!every) return false
        const pause = typeof every === 'function' ? every() : every
        // After a quiet read, the next poll asks for the login.
        if (state.data?.outcome?.kind !== 'session' || (account && !hasAsked.current)) return pause
        return account ? Math.max(pause, WITHOUT_SESSION_MS) : false
      },
    },
    queryClient,
  )
  // A read without data can be reset, after which `isFetchedAfterMount` counts wrongly. A tab can change the request.
  const now = { request: hashKey(queryKey), hadData: read.data?.data !== undefined }
  const [opened, open] = useState(now)
  if (opened.request !== now.request) open(now)
  return {
    data: read.data?.data,
    isKept: opened.hadData && !read.isFetchedAfterMount,
    outcome: read.data?.outcome,
    loading: read.isLoading,
    // Without data the query is reset, so that `loading` is true again.
    reload() {
      hasAsked.current = false
      void (read.data?.data === undefined ? queryClient.resetQueries({ queryKey }) : read.refetch())
    },
  }
}
