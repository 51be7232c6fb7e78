import { QueryClient } from '@tanstack/react-query'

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
