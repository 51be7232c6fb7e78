import { QueryClient } from '@tanstack/react-query'

/** What the services answered. A key holds every input of its request, so that no answer is shown for another question. */
export const queryClient = new QueryClient({
  defaultOptions: {
    // "always": a phone that calls itself offline gets an error at once, in place of a request that waits for ever.
    queries: { networkMode: 'always', retry: false, refetchOnWindowFocus: false },
    mutations: { networkMode: 'always', retry: false },
  },
})
