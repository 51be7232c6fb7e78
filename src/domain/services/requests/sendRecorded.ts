import { AnswerLostError } from '@core/http'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { text as transactionText } from '@domain/transactions/text'
import { AccountStore } from '@domain/user/AccountStore'
import type { ServiceOutcome } from './judgeReply'
import { keyOf, type MoneyWrite, UnansweredStore } from './UnansweredStore'
import { watchReads } from './watchReads'

/**
 * Sends a write that moves money, with a stored record of it from right before until it is known whether it has taken effect. An
 * answer that comes after a log-out is not for the next user: `cancelled`. The record of a success then waits for its account, which
 * could send the same again. `sentElsewhere` is that of `UnansweredStore` at the tap.
 */
export async function sendRecorded<Data>(
  write: Omit<MoneyWrite, 'account' | 'sentAt'>,
  sentElsewhere: number,
  send: () => Promise<ServiceOutcome<Data>>,
): Promise<ServiceOutcome<Data>> {
  const account = AccountStore.getState().currentAccount
  const isCurrent = () => account === AccountStore.getState().currentAccount
  const record = UnansweredStore.add({ ...write, account }, sentElsewhere)
  if (!record) return unsent(transactionText('transaction.sent_elsewhere'))
  const showSame = watchReads()
  const reply = await send()
  const outcome = isOfServices(reply) ? reply : lost()
  // A browser repeats a request by itself if its connection dies. The services then refuse what they have just done.
  const isDoubtful = isRefusal(outcome) && isCurrent() && !(await showSame())
  const isOfUser = isCurrent()
  const isUnknown = outcome.kind === 'done' ? !isOfUser : isDoubtful || (outcome.kind === 'failed' && outcome.wasSent)
  const wasInTime = UnansweredStore.isAwaited(keyOf(record))
  if (isUnknown) UnansweredStore.setLate(record)
  else UnansweredStore.remove(record)
  if (!isOfUser) return { kind: 'cancelled' }
  if (outcome.kind !== 'session' || wasInTime) return outcome
  // A login would send it again, which the user may have done since the notice about the missing answer.
  return unsent(text('app.session_ended'))
}

/** A reply without their code is from a proxy that has stopped waiting for them, or from a server that has failed halfway. */
function isOfServices(outcome: ServiceOutcome<unknown>): boolean {
  return outcome.kind !== 'refused' || typeof outcome.reply['code'] === 'string'
}

function isRefusal({ kind }: ServiceOutcome<unknown>): boolean {
  return kind === 'refused' || kind === 'declined' || kind === 'cancelled'
}

function lost(): ServiceOutcome<never> {
  return { kind: 'failed', error: new AnswerLostError(text('app.answer_lost')), wasSent: true }
}

function unsent(reason: string): ServiceOutcome<never> {
  return { kind: 'failed', error: new UserError(reason), wasSent: false }
}
