import { refreshReads } from '@core/freshReads'
import { AnswerLostError } from '@core/http'
import { text } from '@core/i18n/text'
import { announcePayment } from '@core/latestPayment'
import { UserError } from '@core/UserError'
import { closeSentElsewhere, tellSentElsewhere } from '@domain/transactions/sent/tellResult'
import { AccountStore } from '@domain/user/AccountStore'
import type { Endpoint } from './Endpoint'
import type { ServiceOutcome } from './judgeReply'
import { UnansweredStore } from './UnansweredStore'
import { watchRead } from './watchRead'

/** The services may still be carrying out a request while they refuse its repetition. */
const EFFECT_MS = 2000

/** How long to wait for the new balances when another page has paid. Question and refusal refer to them, but the services may hang. */
const READS_MS = 5000

interface MoneyRequest {
  readonly endpoint: Endpoint<unknown>
  readonly subject: string
  /** What it does, for the user. */
  readonly words: string
  /** That of `watchPayments`, since the form opened. */
  mustAsk(): Promise<boolean>
}

/**
 * Sends a write that moves money, with a stored record of it from right before until it is known whether it has taken effect. An
 * answer that comes after a log-out is not for the next user: `cancelled`. The record of a success then waits for its account, which
 * could send the same again.
 */
export async function sendRecorded<Data>(
  { endpoint: { path, shownBy }, subject, words, mustAsk }: MoneyRequest,
  send: () => Promise<ServiceOutcome<Data>>,
): Promise<ServiceOutcome<Data>> {
  const account = AccountStore.getState().currentAccount
  const isCurrent = () => account === AccountStore.getState().currentAccount
  const isPaid = await mustAsk()
  if (isPaid) await Promise.race([refreshReads(), new Promise(resolve => setTimeout(resolve, READS_MS))])
  if (!isCurrent()) return { kind: 'cancelled' }
  // What has an id, such as an order, needs no question: the services refuse to change it twice.
  const mayBeSame = isPaid && !subject
  const record = mayBeSame ? undefined : UnansweredStore.add({ account, path: String(path), subject, words })
  if (!record) {
    // The next tap sends: the question stays until then, also on the page with the balance.
    tellSentElsewhere()
    return { kind: 'cancelled' }
  }
  announcePayment()
  closeSentElsewhere()
  const showsSame = shownBy && watchRead(shownBy)
  const reply = await send()
  const outcome = reply.kind === 'refused' && reply.isForeign ? lost() : reply
  const isOfUser = isCurrent()
  const wasInTime = UnansweredStore.phaseOf(record) === 'awaited'

  // A browser repeats a request by itself if its connection dies, and the services refuse the repetition of what they have done. The
  // balance tells: the words of a refusal come in seven languages. The record stays until then, and the next write waits.
  const settleRefusal = async () => {
    UnansweredStore.setPhase(record, 'refused')
    void refreshReads()
    await new Promise(resolve => setTimeout(resolve, EFFECT_MS))
    if ((await showsSame?.()) && isCurrent()) UnansweredStore.remove(record)
    else UnansweredStore.setPhase(record, 'late')
  }
  const isDone = outcome.kind === 'done'
  if (isDone && isOfUser) UnansweredStore.remove(record)
  else if (isDone || (outcome.kind === 'failed' && outcome.wasSent)) UnansweredStore.setPhase(record, 'late')
  else if (isRefusal(outcome) && isOfUser) void settleRefusal()
  else UnansweredStore.remove(record)

  if (!isOfUser) return { kind: 'cancelled' }
  if (outcome.kind !== 'session' || wasInTime) return outcome
  // A login would send it again, which the user may have done since the notice about the missing answer.
  return { kind: 'failed', error: new UserError(text('app.needs_login')), wasSent: false }
}

function isRefusal({ kind }: ServiceOutcome<unknown>): boolean {
  return kind === 'refused' || kind === 'declined' || kind === 'cancelled'
}

function lost(): ServiceOutcome<never> {
  return { kind: 'failed', error: new AnswerLostError(text('app.answer_lost')), wasSent: true }
}
