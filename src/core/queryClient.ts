import { type Query, QueryClient } from '@tanstack/react-query'

/**
 * Holds the replies of the services. Each key contains every input of its request, so that no reply shows for another
 * request.
 */
export const queryClient = new QueryClient({
  defaultOptions: {
    // With "always" a request fails at once on a phone that reports itself offline. By default it would be paused.
    queries: {
      networkMode: 'always',
      retry: false,
      refetchOnWindowFocus: false,
      // Every page that opens reads again. With the default of 0 none would after the phone's clock has been set back.
      staleTime: Number.NEGATIVE_INFINITY,
    },
    mutations: { networkMode: 'always', retry: false },
  },
})

/**
 * Repeats the service reads of all mounted components, after a payment, a purchase or a login has changed what they show.
 * Settles when they have ended.
 */
export function refetchReads(): Promise<void> {
  return queryClient.invalidateQueries({
    queryKey: ['services'],
    // A ledger that is loading its next page goes on: another request would take the place of that one.
    predicate: ({ state }) => state.fetchStatus === 'idle' || !state.fetchMeta?.fetchMore,
  })
}

let isQuiet = false

/** Whether `refetchQuietly` has started the current read. To be called before the first `await` of a `queryFn`. */
export function isQuietRead(): boolean {
  return isQuiet
}

/** `refetchReads` without a request of the user, such as after another page has paid: the reads ask for no login. */
export function refetchQuietly(): Promise<void> {
  return quietly(refetchReads)
}

function quietly<Result>(read: () => Result): Result {
  isQuiet = true
  const result = read()
  isQuiet = false
  return result
}

/** Times after a payment at which the services may have credited it. */
const CREDIT_MS = [6000, 15_000, 30_000, 60_000]
let creditTimers: readonly ReturnType<typeof setTimeout>[] = []

/**
 * Repeats the reads on the screen quietly for a minute: the services can credit a payment long after its block. `isWanted` is asked
 * before each time.
 */
export function refetchUntilCredited(isWanted: () => boolean): void {
  // A ledger with several pages would take the place of the next one that the user wants.
  const predicate = ({ options }: Query) => !('getNextPageParam' in options)
  // On a slow line a read takes longer than these pauses: it goes on.
  const read = () => queryClient.invalidateQueries({ queryKey: ['services'], predicate }, { cancelRefetch: false })
  for (const timer of creditTimers) clearTimeout(timer)
  creditTimers = CREDIT_MS.map(ms => setTimeout(() => isWanted() && void quietly(read), ms))
}
