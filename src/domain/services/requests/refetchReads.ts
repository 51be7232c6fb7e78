import { queryClient } from '@core/queryClient'

/**
 * Repeats the service reads of all mounted components, after a payment, a purchase or a login has changed what they show.
 * Settles when they have ended.
 */
export function refetchReads(): Promise<void> {
  return queryClient.invalidateQueries({ queryKey: ['services'] })
}
