import { text } from '@core/i18n/text'
import type { ServiceOutcome } from './judgeReply'

/** Returns why a read has no data, for the user. */
export function missingReason(outcome: ServiceOutcome<unknown> | undefined): string {
  if (outcome?.kind === 'session') return text('app.needs_login')
  if (outcome?.kind === 'refused' || outcome?.kind === 'declined') return outcome.msg || text('app.service_refused')
  return text('app.load_failed')
}
