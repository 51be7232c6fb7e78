import { NotificationActions } from '@ui/messages/NotificationActions'
import { openNotice } from '@ui/messages/openNotice'
import { text } from '../text'
import type { SentTransaction } from './sentTransactions'

/** Functions that remove the notices of earlier results. */
const closing = new Set<() => void>()

/**
 * Shows what has become of a transaction. `block` is undefined if none has included it. A late result stays: the user may look
 * elsewhere.
 */
export function tellResult(
  { result }: Pick<SentTransaction, 'result'>,
  block: number | undefined,
  isLate: boolean,
): void {
  if (block === undefined) {
    const message = result ? text('transaction.not_happened', { result }) : text('transaction.not_included')
    closing.add(openNotice('error', { message }))
  } else {
    const message = result ?? text('transaction.transaction_confirmed', { block })
    if (isLate) closing.add(openNotice('success', { message }))
    else NotificationActions.success({ message, autoDismiss: 3 })
  }
}

/** Says, after the user has cancelled a transaction, that it was not sent. */
export function tellStopped(): void {
  closing.add(openNotice('info', { message: text('transaction.stopped'), autoDismiss: 10 }))
}

/**
 * Called when another transaction is sent, beside whose result those of earlier ones would mislead: both may name the same payment.
 * Also called when the account changes, because they are only for the one that has sent.
 */
export function closeResults(): void {
  for (const close of closing) close()
  closing.clear()
}

/** Removes the notice of `tellSentElsewhere`. */
let endQuestion = () => {}

/** Asks the user to look for a payment of another page, which can have been the same. The notice stays until `closeQuestion`. */
export function tellSentElsewhere(): void {
  endQuestion()
  endQuestion = openNotice('error', { message: text('app.sent_elsewhere') })
}

/** Called before each payment of this page, also by the services, and when the account changes. */
export function closeQuestion(): void {
  endQuestion()
}
