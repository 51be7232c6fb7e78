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

/** How long to wait after a refusal: the services may still be carrying out the request whose repetition they refuse. */
const EFFECT_MS = 2000

/** How long to wait for the new balances when another page has paid. The user has to compare them, but the services may hang. */
const READS_MS = 5000

interface MoneyRequest {
  readonly endpoint: Endpoint<unknown>
  readonly subject: string
  /** What the request moves, for the user: "60 ZDV → zd1f…". */
  readonly moves: string
  /** That of the `watchPayments` which the form has called when it opened. */
  mustAsk(): Promise<boolean>
}

/**
 * Sends a write that moves money. A record of it is stored right before, and removed once its effect is known. After a log-out the
 * outcome is `cancelled`, because the answer is not for the next user. The record of a success then stays for its account, which could
 * otherwise send the same again.
 */
export async function sendRecorded<Data>(
  { endpoint: { path, shownBy }, subject, moves, mustAsk }: MoneyRequest,
  send: () => Promise<ServiceOutcome<Data>>,
): Promise<ServiceOutcome<Data>> {
  const account = AccountStore.getState().currentAccount
  const isCurrent = () => account === AccountStore.getState().currentAccount
  const isPaid = await mustAsk()
  if (isPaid) await Promise.race([refreshReads(), new Promise(resolve => setTimeout(resolve, READS_MS))])
  if (!isCurrent()) return { kind: 'cancelled' }
  // A write to something with an id, such as an order, needs no question: the services refuse to repeat it.
  const mayBeSame = isPaid && !subject
  const record = mayBeSame ? undefined : UnansweredStore.add({ account, path: String(path), subject, words: moves })
  if (!record) {
    // The next tap sends. Until then the notice stays, also on the page with the balance.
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

  // A refusal does not prove that no money has moved: if a connection dies, browsers repeat the request, and the services refuse the
  // repetition. Their message comes in seven languages, so the balance has to tell. Until then the record stays, and the next write waits.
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
  // After a login the request would be sent again. The user may have repeated it already, after the notice about the missing answer.
  return { kind: 'failed', error: new UserError(text('app.needs_login')), wasSent: false }
}

function isRefusal({ kind }: ServiceOutcome<unknown>): boolean {
  return kind === 'refused' || kind === 'declined' || kind === 'cancelled'
}

function lost(): ServiceOutcome<never> {
  return { kind: 'failed', error: new AnswerLostError(text('app.answer_lost')), wasSent: true }
}
