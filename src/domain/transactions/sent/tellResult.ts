import { NotificationActions } from '@ui/messages/NotificationActions'
import { text } from '../text'
import type { SentTransaction } from './sentTransactions'

/** Shows what has become of a transaction. `block` is undefined if none has included it. */
export function tellResult({ result }: SentTransaction, block: number | undefined, isLate: boolean): void {
  if (block === undefined) {
    const message = result ? text('transaction.not_happened', { result }) : text('transaction.not_included')
    NotificationActions.error({ message, autoDismiss: 0 })
  } else {
    const message = result ?? text('transaction.transaction_confirmed', { block })
    // After a search the user may look elsewhere.
    NotificationActions.success({ message, autoDismiss: isLate ? 0 : 3 })
  }
}
