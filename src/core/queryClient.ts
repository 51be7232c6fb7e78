import { QueryClient } from '@tanstack/react-query'

/**
 * Holds the replies of the services. Each key contains every input of its request, so that no reply shows for another
 * request.
 */
export const queryClient = new QueryClient({
  defaultOptions: {
    // With "always" a request fails at once on a phone that reports itself offline. By default it would be paused.
    queries: { networkMode: 'always', retry: false, refetchOnWindowFocus: false },
    mutations: { networkMode: 'always', retry: false },
  },
})

/**
 * Repeats the service reads of all mounted components, after a payment, a purchase or a login has changed what they show.
 * Settles when they have ended.
 */
export function refetchReads(): Promise<void> {
  return queryClient.invalidateQueries({ queryKey: ['services'] })
}
