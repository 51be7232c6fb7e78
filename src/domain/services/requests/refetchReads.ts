import { queryClient } from '@core/queryClient'

/** Repeats the service reads of all mounted components, after a payment, a purchase or a login has changed what they show. */
export function refetchReads(): void {
  void queryClient.invalidateQueries({ queryKey: ['services'] })
}
