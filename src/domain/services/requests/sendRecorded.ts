import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import type { ServiceOutcome } from './judgeReply'
import { keyOf, type MoneyWrite, UnansweredStore } from './UnansweredStore'

/** Sends a write that moves money, with a stored record of it from right before until there is an answer of any kind. */
export async function sendRecorded<Data>(
  write: Omit<MoneyWrite, 'sentAt'>,
  send: () => Promise<ServiceOutcome<Data>>,
): Promise<ServiceOutcome<Data>> {
  const record = UnansweredStore.add(write)
  if (!record) return { kind: 'cancelled' }
  const outcome = await send()
  if (outcome.kind === 'failed' && outcome.wasSent) {
    UnansweredStore.setLate(record)
    return outcome
  }
  const wasInTime = UnansweredStore.isAwaited(keyOf(record))
  UnansweredStore.remove(record)
  if (outcome.kind !== 'session' || wasInTime) return outcome
  // A login would send it again, which the user may have done since the notice about the missing answer.
  return { kind: 'failed', error: new UserError(text('app.session_ended')), wasSent: false }
}
