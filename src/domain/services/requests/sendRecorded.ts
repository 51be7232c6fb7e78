import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { text as transactionText } from '@domain/transactions/text'
import { AccountStore } from '@domain/user/AccountStore'
import type { ServiceOutcome } from './judgeReply'
import { keyOf, type MoneyWrite, UnansweredStore } from './UnansweredStore'

/**
 * Sends a write that moves money, with a stored record of it from right before until there is an answer of any kind. An answer that
 * comes after a log-out is not for the next user: `cancelled`. The record of a success then waits for its account, which could send
 * the same again.
 */
export async function sendRecorded<Data>(
  write: Omit<MoneyWrite, 'account' | 'sentAt'>,
  send: () => Promise<ServiceOutcome<Data>>,
): Promise<ServiceOutcome<Data>> {
  const account = AccountStore.getState().currentAccount
  const record = UnansweredStore.add({ ...write, account })
  if (!record) return unsent(transactionText('transaction.sent_elsewhere'))
  const outcome = await send()
  const isOfUser = account === AccountStore.getState().currentAccount
  const isUnknown = outcome.kind === 'done' ? !isOfUser : outcome.kind === 'failed' && outcome.wasSent
  const wasInTime = UnansweredStore.isAwaited(keyOf(record))
  if (isUnknown) UnansweredStore.setLate(record)
  else UnansweredStore.remove(record)
  if (!isOfUser) return { kind: 'cancelled' }
  if (outcome.kind !== 'session' || wasInTime) return outcome
  // A login would send it again, which the user may have done since the notice about the missing answer.
  return unsent(text('app.session_ended'))
}

function unsent(reason: string): ServiceOutcome<never> {
  return { kind: 'failed', error: new UserError(reason), wasSent: false }
}
