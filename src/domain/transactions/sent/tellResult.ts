import { NotificationActions } from '@ui/messages/NotificationActions'
import { openNotice } from '@ui/messages/openNotice'
import { text } from '../text'
import type { SentTransaction } from './sentTransactions'

/** Functions that remove the notices of earlier results. */
const successes = new Set<() => void>()
/** The same for notices that say that nothing has happened. */
const denials = new Set<() => void>()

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
    denials.add(openNotice('error', { message }))
  } else {
    const message = result ?? text('transaction.transaction_confirmed', { block })
    if (isLate) successes.add(openNotice('success', { message }))
    else NotificationActions.success({ message, autoDismiss: 3 })
  }
}

/** Adds to the result of a transaction what was not known when it was sent. Like a late result it stays until the next one is sent. */
export function tellMore(message: string): void {
  successes.add(openNotice('info', { message }))
}

/** Says, after the user has cancelled a transaction, that it was not sent. */
export function tellStopped(): void {
  denials.add(openNotice('info', { message: text('transaction.stopped'), autoDismiss: 10 }))
}

/**
 * Called when another transaction is sent: earlier results would mislead beside its own, because both may name the same payment. Also
 * called when the account changes, because results are only for the account that has sent.
 */
export function closeResults(): void {
  closeDenials()
  closeAll(successes)
}

/** Called when another page pays: it can be the payment that a notice denies. Successes stay, because the user may not have read them. */
export function closeDenials(): void {
  closeAll(denials)
}

function closeAll(notices: Set<() => void>): void {
  for (const close of notices) close()
  notices.clear()
}

/** Removes the notice of `tellSentElsewhere`. */
let endSentElsewhere = () => {}

/** Asks the user to check whether another page has made the same payment. The notice stays until `closeSentElsewhere`. */
export function tellSentElsewhere(): void {
  endSentElsewhere()
  endSentElsewhere = openNotice('error', { message: text('app.sent_elsewhere') })
}

/** Called before each payment of this page, also by the services, and when the account changes. */
export function closeSentElsewhere(): void {
  endSentElsewhere()
}
