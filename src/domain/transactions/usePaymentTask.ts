import { usePageSignal } from '@ui/usePageSignal'
import { useTask } from '@ui/useTask'
import { type Tap, tapped } from './operations'
import { useIsSending } from './useIsSending'

/**
 * `useTask` for a form that pays. The task passes its `tap` on to the payment, which then notices what other pages have paid since, and
 * opens no password or confirm dialog over the next page. `busy` is also true while another payment of the account is under way.
 */
export function usePaymentTask<Args extends unknown[]>(task: (tap: Tap, ...args: Args) => Promise<unknown>) {
  const signal = usePageSignal()
  const isSending = useIsSending()
  const paying = useTask((...args: Args) => task(tapped(signal), ...args))
  return { ...paying, busy: paying.busy || isSending }
}
