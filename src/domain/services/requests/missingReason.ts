import { text } from '@core/i18n/text'
import { messageOf } from '@core/UserError'
import type { ServiceOutcome } from './judgeReply'

/** Returns why a read has no data, for the user. */
export function missingReason(outcome: ServiceOutcome<unknown> | undefined): string {
  // An answer without what the page needs.
  if (!outcome || outcome.kind === 'done') return text('app.service_unreadable')
  if (outcome.kind === 'failed') return messageOf(outcome.error)
  if (outcome.kind === 'session') return text('app.needs_login')
  return ('msg' in outcome && outcome.msg) || text('app.service_refused')
}
